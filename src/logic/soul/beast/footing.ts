import type { Beast } from "../beast";

/** What steps onto each terrain come to: 0 impassable, 1 a struggle, 2 passes. */
export type Footing = Map<string, 0 | 1 | 2>;

/** Creature type to ground to footing, for those on foot and those in the air. */
type Habits = Map<string, Map<string, Footing>>;
const onFoot: Habits = new Map();
const inTheAir: Habits = new Map();

/**
 * What is known about the steps from where the beast stands. In open country the ground alone decides them, so
 * that one answer holds for all squares of a terrain, but for those with values of their own; and for all beasts
 * of the type, in this game and the next, as long as nothing of a beast's or its square's own is in play.
 * Nothing where every square must be probed.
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
