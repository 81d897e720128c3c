/*
 * Pins the floor plans of many map types to stored digests. Each case builds its maps from fixed
 * seeds, so a digest changes only if the planning code, or data it uses, behaves differently.
 */
import { createHash } from "node:crypto";
import { expect, test } from "vitest";
import type { MapName } from "../../data/maps";
import { type BlueprintOptions, layOut } from "../testing/blueprint";

const swimmer = { waterWorld: 1 } as const;

/** Plans 33 maps of a type. Returns how many random numbers that took, and a hash of what is on each square. */
function digest(type: MapName, order: BlueprintOptions): string {
  const hash = createHash("sha1");
  let total = 0;
  // The 33 seeds cover each level from 0 to 10 three times: seeds 11, 22 and 33 give level 0, and
  // seed 12 gives level 1.
  for (let seed = 1; seed <= 33; seed++) {
    const { plan, draws } = layOut(type, { ...order, seed, level: seed % 11 });
    // The count also reveals an extra or missing draw that leaves the squares as they were.
    total += draws.length;
    for (const pos of plan.getAllPos()) {
      const { tile, soul, item, trap } = plan.getDesc(pos) ?? {};
      // Souls, items and traps count only as present or absent, so swapping one creature for
      // another keeps this line the same. A square without a description still adds a line, with
      // `undefined` as its tile.
      hash.update(`${pos} ${tile} ${!!soul} ${!!item} ${!!trap}\n`);
    }
  }
  // For example, "48 f5f54477" means 48 draws over all 33 maps, then the first eight hex digits of
  // the hash.
  return `${total} ${hash.digest("hex").slice(0, 8)}`;
}

// If one of these values changes, the rules have changed, which needs a new `global_version`.
test.each<[place: string, type: MapName, order: BlueprintOptions, expected: string]>([
  ["a cave", "map_cave", {}, "33972 93bdf819"],
  ["a deep and dry cave", "map_cave", { options: { depth: 1, aquaticAbove: -1 } }, "24383 3ffceb4c"],
  ["a deep and very wet cave", "map_cave", { options: { depth: 3, aquaticAbove: 8 } }, "25045 0a4e271d"],
  ["the gem cave", "map_gems", {}, "55764 d98b809c"],
  ["the castle of the flute quest", "map_gubbin", {}, "68285 a5d1746a"],
  [
    "the labyrinth",
    "map_labyrinth",
    { subtype: "giant", quest: { monster: "medusa", subQuest: 2 } },
    "51850 8d5d2627",
  ],
  [
    "the flooded labyrinth",
    "map_labyrinth",
    { stats: swimmer, quest: { monster: "whale" } },
    "51100 a5e3ab6b",
  ],
  ["the mountain tunnel", "map_moria", {}, "142770 09a09dab"],
  ["the basement with vermin", "map_rats", {}, "29673 5451af07"],
  ["the flooded basement with vermin", "map_rats", { stats: swimmer }, "28471 ca0b1e72"],
  ["the whale's belly", "map_whale", {}, "54911 0c80eb15"],
  ["a hut", "map_hut", {}, "1144 ec69f0db"],
  ["the inn", "map_inn", {}, "269 d23a631b"],
  ["the library", "map_library", {}, "165 d801c4ba"],
  ["the prince's castle", "map_escort", {}, "48 f5f54477"],
  ["the castle of the gauntlet quest", "map_gauntlet", { quest: { height: 8 } }, "144 a54f823a"],
])("%s still gets the same floor plan from the same seed", (_, type, order, expected) => {
  expect(digest(type, order)).toBe(expected);
});
