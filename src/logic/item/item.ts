import { ItemFinds } from "./finds";

export type { Category, UseHandler } from "./record";

/** Every object that lies on a tile or is carried. What it is and does comes from its table row. */
export class Item extends ItemFinds {}
