import { TileChange } from "./tile/change";

/** One square of one map. */
export class Tile extends TileChange {}
