import { TileImages } from "./tile/images";

/** One square of one map. */
export class Tile extends TileImages {}
