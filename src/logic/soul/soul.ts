import { SoulTurn } from "./turn";

export type { Blow } from "./combat";
export type { SoulDescriptor, StatKey, StatOverrides, Struggle, TeleportTarget } from "./record";

/** Every creature that stands on a map: the hero, beasts and NPCs. */
export class Soul extends SoulTurn {}
