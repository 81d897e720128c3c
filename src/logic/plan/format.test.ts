import { createHash } from "node:crypto";
import { expect, test } from "vitest";
import type { MapName } from "../../data/maps";
import { type BlueprintOptions, layOut } from "../testing/blueprint";

const swimmer = { waterWorld: 1 } as const;

/** Plans 33 maps of a type. Returns how many random numbers that took, and a hash of what is on each square. */
function digest(type: MapName, order: BlueprintOptions): string {
  const hash = createHash("sha1");
  let total = 0;
  for (let seed = 1; seed <= 33; seed++) {
    const { plan, draws } = layOut(type, { ...order, seed, level: seed % 11 });
    total += draws.length;
    for (const pos of plan.getAllPos()) {
      const { tile, soul, item, trap } = plan.getDesc(pos) ?? {};
      hash.update(`${pos} ${tile} ${!!soul} ${!!item} ${!!trap}\n`);
    }
  }
  return `${total} ${hash.digest("hex").slice(0, 8)}`;
}

// If one of these values changes, stored games can't be resumed or checked any more.
test.each<[type: MapName, order: BlueprintOptions, expected: string]>([
  ["map_cave", {}, "33972 93bdf819"],
  ["map_cave", { options: { depth: 1, aquaticAbove: -1 } }, "24383 3ffceb4c"],
  ["map_cave", { options: { depth: 3, aquaticAbove: 8 } }, "25045 0a4e271d"],
  ["map_gems", {}, "55764 d98b809c"],
  ["map_gubbin", {}, "68285 a5d1746a"],
  ["map_labyrinth", { subtype: "giant", quest: { monster: "medusa", subQuest: 2 } }, "51850 8d5d2627"],
  ["map_labyrinth", { stats: swimmer, quest: { monster: "whale" } }, "51100 a5e3ab6b"],
  ["map_moria", {}, "142770 09a09dab"],
  ["map_rats", {}, "29673 5451af07"],
  ["map_rats", { stats: swimmer }, "28471 ca0b1e72"],
  ["map_whale", {}, "54911 0c80eb15"],
  ["map_hut", {}, "1144 ec69f0db"],
  ["map_inn", {}, "269 d23a631b"],
  ["map_library", {}, "165 d801c4ba"],
  ["map_escort", {}, "48 f5f54477"],
  ["map_gauntlet", { quest: { height: 8 } }, "144 a54f823a"],
])("%s with %o is planned exactly as before", (type, order, expected) => {
  expect(digest(type, order)).toBe(expected);
});
