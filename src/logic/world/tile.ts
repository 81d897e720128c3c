import { TileChange } from "./tile/change";

/** One square of a map, with its terrain, item, trap and souls. Each file in `tile/` adds one group of methods. */
export class Tile extends TileChange {}
