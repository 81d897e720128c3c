/* The names of things are types, read from their tables. Any other text becomes one here. */

/** Whether a name from outside, or one put together at run time, stands in the table. */
export function hasKey<K extends string>(table: Record<K, unknown>, text: string): text is K {
  return Object.hasOwn(table, text);
}

/** The row of a name, where there is one. */
export function rowOf<K extends string, R>(table: Record<K, R>, text: string): R | undefined {
  return hasKey(table, text) ? table[text] : undefined;
}

/** So many coins, as an item and as its picture. More than three don't lie on one square. */
export function coinPile(coins: number): "coin1" | "coin2" | "coin3" {
  return `coin${Math.min(coins, 3)}` as "coin1";
}
