import { SoulTurn } from "./turn";

export type { StatKey } from "./record";

/** Every creature that stands on a map: the hero, beasts and NPCs. */
export class Soul extends SoulTurn {}
