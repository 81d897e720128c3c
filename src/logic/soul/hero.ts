import { HeroTurn } from "./hero/turn";

export type { EndRecord } from "./hero/setup";

/** The player's character. Every game has exactly one. */
export class Hero extends HeroTurn {}
