import { SoulTurn } from "./turn";

export type { StatKey } from "./record";

/** A creature that stands on a map: the hero, a beast or an NPC. */
export class Soul extends SoulTurn {}
