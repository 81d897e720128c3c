import { HeroTurn } from "./hero/turn";

export type { EndRecord } from "./hero/setup";

/** The player's soul, one per game. */
export class Hero extends HeroTurn {}
