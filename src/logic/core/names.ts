/*
 * The names of creatures, items and other things are TypeScript types, made from the keys of the data tables. The
 * functions below check whether a string is one of these names.
 */

/** Whether the table has a row with this name. Use it for names that come from outside or are built at run time. */
export function hasKey<K extends string>(table: Record<K, unknown>, text: string): text is K {
  return Object.hasOwn(table, text);
}

/** Returns the table's row with this name, or undefined if there is none. */
export function rowOf<K extends string, R>(table: Record<K, R>, text: string): R | undefined {
  return hasKey(table, text) ? table[text] : undefined;
}

/**
 * Returns the item type for a pile of coins, which is also the name of its picture. A pile has at most three coins.
 */
export function coinPile(coins: number): "coin1" | "coin2" | "coin3" {
  return `coin${Math.min(coins, 3)}` as "coin1";
}
