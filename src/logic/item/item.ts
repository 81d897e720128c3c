import { ItemFinds } from "./finds";

export type { Category, UseHandler } from "./record";

/**
 * Any object that lies on a tile or is carried. Its row in `stuff` says what it is and does. Items whose use needs code
 * of its own have a file in `use/`, and each spell has one in `spell/`.
 */
export class Item extends ItemFinds {}
