import { HeroTurn } from "./hero/turn";

export type { Payment } from "./hero/reactions";
export type { Appearances } from "./hero/senses";
export type { EndRecord } from "./hero/setup";

/** The player's soul, one per game. */
export class Hero extends HeroTurn {}
