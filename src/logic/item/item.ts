import { ItemFinds } from "./finds";

export type { Category, UseHandler } from "./record";

/** Any object that lies on a tile or is carried. Its row in `stuff` says what it is and does. */
export class Item extends ItemFinds {}
