import type { Counts } from "../platform/account";
import { getTypeList } from "./medals";

/** Among equals this order decides: by name, but the human and the selkie come last. */
const outOfOrder = ["human", "selkie"];
const named = getTypeList("hero").filter((hero) => !outOfOrder.includes(hero));
export const heroOrder: readonly string[] = [...named.sort(), ...outOfOrder];

/** The four heroes with the most of something, also where that is nothing. */
export function leaders(heroes: Counts, field: string): string[] {
  const count = (hero: string) => heroes[hero]?.[field] ?? 0;
  return [...heroOrder].sort((one, other) => count(other) - count(one)).slice(0, 4);
}

/** The hero who holds the account's record: the last one, where several do. */
export function recordHolder(heroes: Counts, field: string): string | undefined {
  return heroOrder.findLast((hero) => heroes[hero] && heroes[hero][field] === heroes.all?.[field]);
}
