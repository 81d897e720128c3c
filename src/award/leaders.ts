import type { Counts } from "../platform/account";
import { getTypeList } from "./medals";

/** Heroes that come last in `heroOrder`. All others are sorted by name. */
const outOfOrder = ["human", "selkie"];
const named = getTypeList("hero").filter((hero) => !outOfOrder.includes(hero));
/** All hero classes. When heroes are ranked by a statistic, this order breaks ties. */
export const heroOrder: readonly string[] = [...named.sort(), ...outOfOrder];

/** Returns the four heroes with the highest value of a statistic, such as "plays". The value can be 0. */
export function leaders(heroes: Counts, field: string): string[] {
  const count = (hero: string) => heroes[hero]?.[field] ?? 0;
  return [...heroOrder].sort((one, other) => count(other) - count(one)).slice(0, 4);
}

/**
 * Returns the hero whose own record equals the account's record. If there are several, returns the last one in
 * `heroOrder`.
 */
export function recordHolder(heroes: Counts, field: string): string | undefined {
  return heroOrder.findLast((hero) => heroes[hero] && heroes[hero][field] === heroes.all?.[field]);
}
