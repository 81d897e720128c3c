import { SoulTurn } from "./turn";

export type { StatKey } from "./record";

/**
 * A creature that stands on a map: the hero, a beast or an NPC. This folder holds what creatures can do, and what can
 * happen to them. Each base class adds one subject, such as fighting, sight or health.
 */
export class Soul extends SoulTurn {}
