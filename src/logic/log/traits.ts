import { unbuilt } from "../core/result";
import type { Soul } from "../soul/soul";

/** Sin kind to N: a blessed hero commits it with a chance of one in N. */
export const sins: Record<string, number> = {
  mushroom: 3,
  preach: 3,
  flesh: 3,
  hut: 3,
  store: 3,
  cave: 3,
  mount: 3,
  bed: 3,
  door: 3,
  instrument: 1,
  innocent: 1,
  elixer: 1,
  charge: 1,
  steal: 1,
  destroy: 1,
};

/** Short labels of what a hero class can and cannot do. */
export function heroTraits(heroClass: string, full?: boolean): string[] {
  return unbuilt("heroTraits");
}

/** A start list is extended in place and returned. */
export function beastTraits(type: string, start?: string[] | null, soul?: Soul | null): string[] {
  return unbuilt("beastTraits");
}

export function itemTraits(type: string): string[] {
  return unbuilt("itemTraits");
}
