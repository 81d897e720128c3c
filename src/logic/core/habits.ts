import { type CreatureName, creatures } from "../../data/creatures";
import type { SoulName } from "../../data/npcs";
import type { TerrainName } from "../../data/terrain";
import { keys } from "./helpers";
import { rowOf } from "./names";

/**
 * Creature types that move without a struggle on certain terrain. `water` is true if this includes water, and `only`
 * if water is the only such terrain.
 */
const affinities = new Map(
  Object.entries(creatures).flatMap(([type, { traverse }]) => {
    const terrains = Object.keys(traverse?.affinity ?? {});
    const water = terrains.includes("water");
    return traverse?.affinity ? [[type, { water, only: water && terrains.length === 1 }]] : [];
  }),
);

/**
 * Whether a creature type can live in water or, with `exclusive`, only in water. Returns undefined for types that
 * aren't at home on any terrain.
 */
export function aquaticSoul(type: SoulName, exclusive?: boolean): boolean | undefined {
  const home = affinities.get(type);
  return exclusive ? home?.only : home?.water;
}

/** Returns the terrain on which a creature type appears most often. */
export function mainDigs(type: SoulName): TerrainName | undefined {
  const weights = rowOf(creatures, type)?.terrain;
  if (!weights) return undefined;
  let best = 0;
  let choice: TerrainName = "grass";
  for (const terrainType of keys(weights)) {
    const weight = weights[terrainType] ?? 0;
    if (weight > best) {
      best = weight;
      choice = terrainType;
    }
  }
  return choice;
}

/**
 * Returns the highest chance, in percent, that a creature of this type starts hidden. The chance depends on the
 * terrain.
 */
export function maxHide(type: CreatureName): number | undefined {
  const { hide } = creatures[type];
  return hide && Math.max(0, ...Object.values(hide));
}

export function terrainDeadlyFor(terrainType: TerrainName, beastType: CreatureName): boolean {
  if (terrainType !== "water" && aquaticSoul(beastType, true)) return true;
  return !!creatures[beastType].traverse?.death?.[terrainType];
}

export function getDefaultImage(soulName: CreatureName): string | undefined {
  const row = creatures[soulName];
  return row.image ?? soulName;
}
