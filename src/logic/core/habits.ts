import { type CreatureName, creatures } from "../../data/creatures";
import type { SoulName } from "../../data/npcs";
import type { TerrainName } from "../../data/terrain";
import { keys } from "./helpers";
import { rowOf } from "./names";

/** The creature types with an affinity to some terrain, and whether that is water among others, or alone. */
const homes = new Map(
  Object.entries(creatures).flatMap(([type, { traverse }]) => {
    const terrains = Object.keys(traverse?.affinity ?? {});
    const water = terrains.includes("water");
    return traverse?.affinity ? [[type, { water, only: water && terrains.length === 1 }]] : [];
  }),
);

/** Whether a creature type can live in water; with exclusive, nowhere else. Nothing for one that is at home nowhere. */
export function aquaticSoul(type: SoulName, exclusive?: boolean): boolean | undefined {
  const home = homes.get(type);
  return exclusive ? home?.only : home?.water;
}

/** A creature type's favourite terrain. */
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

/** A creature type's best chance to hide, in percent. */
export function maxHide(type: CreatureName): number | undefined {
  const { hide } = creatures[type];
  return hide && Math.max(0, ...Object.values(hide));
}

export function terrainDeadlyFor(terrainType: TerrainName, beastType: CreatureName): boolean {
  if (terrainType !== "water" && aquaticSoul(beastType, true)) return true;
  return !!creatures[beastType].traverse?.death?.[terrainType];
}

/** The picture of a creature type. */
export function getDefaultImage(soulName: CreatureName): string | undefined {
  const row = creatures[soulName];
  return row.image ?? soulName;
}
