import type { Beast } from "../beast";

/**
 * Results of a step onto each terrain: 0 if it is impossible, 1 if it needs several tries, 2 if it succeeds at once.
 */
export type Footing = Map<string, 0 | 1 | 2>;

/** Known results of steps, by the creature's type and the terrain on which it stands. */
type Habits = Map<string, Map<string, Footing>>;
const onFoot: Habits = new Map();
const inTheAir: Habits = new Map();

/**
 * Returns the known results of steps from the beast's square, so that not every neighbouring square must be examined.
 * On an open map usually only the terrain matters, so beasts of a type share their results, even between games. In
 * special cases, such as a beast with its own stats, returns a new, empty list. Returns undefined if every square must
 * be examined.
 */
export function footing(beast: Beast): Footing | undefined {
  if (!beast.map.isOpenMap()) return undefined;
  const { tile } = beast;
  if (tile.trap || tile.statOverride || beast.steed || beast.holdsItem() || isAltered(beast))
    return new Map();
  const habits = beast.landed ? onFoot : inTheAir;
  return entry(entry(habits, beast.type), tile.type);
}

function isAltered(beast: Beast): boolean {
  for (const _ in beast.statOverride) return true;
  return false;
}

function entry<K, V>(map: Map<string, Map<K, V>>, key: string): Map<K, V> {
  let value = map.get(key);
  if (!value) {
    value = new Map();
    map.set(key, value);
  }
  return value;
}
