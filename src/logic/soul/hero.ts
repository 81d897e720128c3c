import { HeroTurn } from "./hero/turn";

export type { EndRecord } from "./hero/setup";

/**
 * The player's character. Every game has exactly one. The base classes in `hero/` hold what only heroes have, such as
 * classes, deeds and sins.
 */
export class Hero extends HeroTurn {}
