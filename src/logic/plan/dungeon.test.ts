import { describe, expect, test } from "vitest";
import type { MapName } from "../../data/maps";
import { origin, type Pos } from "../core/pos";
import type { Draw } from "../core/random";
import { type BlueprintOptions, layOut } from "../testing/blueprint";
import type { GemsPlan } from "./gems";
import type { LabyrinthPlan } from "./labyrinth";
import type { MazePlan } from "./maze";
import type { MoriaPlan } from "./moria";
import type { PlanDesc } from "./plan";

const swimmer = { waterWorld: 1 } as const;

/** Returns the planned squares that pass a test, each with its description and position. */
function find(plan: MazePlan, wanted: (desc: PlanDesc, pos: Pos) => unknown): [PlanDesc, Pos][] {
  return plan
    .getAllPos()
    .map((pos): [PlanDesc, Pos] => [plan.getDesc(pos) ?? {}, pos])
    .filter(([desc, pos]) => wanted(desc, pos));
}
const souls = (plan: MazePlan, type?: string) => find(plan, ({ soul }) => soul && (!type || soul === type));
const items = (plan: MazePlan, type: string) => find(plan, ({ item }) => item === type);
const cells = (plan: MazePlan) => plan.graph?.grid.flat().filter((node) => node.weight).length as number;

/** Returns the squares that the hero can reach on foot from the entrance, with all doors open. */
function reach(plan: MazePlan): Set<string> {
  const closed = new Set([
    undefined,
    "wall",
    "lit_torch",
    "unlit_torch",
    "window",
    "bookshelf",
    "rubble",
    "sign",
  ]);
  const seen = new Map([[String(origin), origin]]);
  for (const pos of seen.values()) {
    for (const next of pos.omniPos()) {
      const tile = plan.getDesc(next)?.tile;
      if (!closed.has(tile) && !(pos.x !== next.x && pos.y !== next.y && tile === "closed_door")) {
        seen.set(String(next), next);
      }
    }
  }
  return new Set(seen.keys());
}

const places: [place: string, MapName, BlueprintOptions][] = [
  ["a cave", "map_cave", {}],
  ["a deep and very wet cave", "map_cave", { options: { depth: 3, aquaticAbove: 8 } }],
  ["a deep and dry cave", "map_cave", { options: { depth: 1, aquaticAbove: -1 } }],
  ["the gem cave", "map_gems", {}],
  ["the castle of the flute quest", "map_gubbin", {}],
  ["the labyrinth", "map_labyrinth", { quest: { monster: "medusa", subQuest: 2 }, subtype: "giant" }],
  ["the mountain tunnel", "map_moria", {}],
  ["a small basement with vermin", "map_rats", { quest: { size: 8, ratCount: 7 } }],
  ["a large basement with vermin", "map_rats", { quest: { size: 10, ratCount: 7 } }],
  ["the whale's belly", "map_whale", {}],
  ["the flooded castle of the flute quest", "map_gubbin", { stats: swimmer }],
  ["the flooded gem cave", "map_gems", { stats: swimmer }],
  ["the flooded mountain tunnel", "map_moria", { stats: swimmer }],
  ["the flooded labyrinth", "map_labyrinth", { stats: swimmer, quest: { monster: "whale" } }],
];

test.each(places)("the hero can reach everything in %s, whatever the seed and level", (_, type, order) => {
  for (let seed = 1; seed <= 33; seed++) {
    const { plan } = layOut<MazePlan>(type, { ...order, seed, level: seed % 11 });
    const reached = reach(plan);
    const lost = find(
      plan,
      ({ soul, item, mapType }, pos) => (soul || item || mapType) && !reached.has(String(pos)),
    );
    expect(lost, `seed ${seed}`).toEqual([]);
  }
});

/**
 * Returns the reasons that were recorded for the random numbers, without repeats, in the order of their first use.
 */
const steps = (draws: Draw[]) => [
  ...new Set(draws.map(({ reason }) => reason.replace(/^\*.*\* length: \d+ | weights .*$/g, "").trim())),
];

test.each<[place: string, MapName, BlueprintOptions, string]>([
  [
    "a cave",
    "map_cave",
    { level: 8, seed: 3, options: { depth: 2, aquaticAbove: 8 } },
    "cave gen 1, cave gen 2, cave gen 3, maze1, maze2, omit, cave wetness, cave wetter, cave wettest, maze rock, " +
      "cave exits, plot.grabBag:cave_descent, cave origin pos, water 2, water 1, terrain 3, terrain 2, terrain 1, " +
      "soul 2, item 3, item 2, cave beast, randomBeast, maze hidden, plot.grabBag:caveHuman, " +
      "plot.getCategory, pickWeighted, deterministicSort pre-shuffle, door options, side room chest, " +
      "side room beast, maze.inWalls, cave rubble, maze secret door, cave gen end",
  ],
  [
    "the gem cave",
    "map_gems",
    { seed: 1 },
    "maze1, maze2, omit, maze rock, gems origin, water 1, terrain 1, soul 1, item 1, " +
      "deterministicSort pre-shuffle, door options, npcPlan, no reason, gems scroll gift, gems gifts, " +
      "gems gift positions, cave beast, randomBeast, gems hidden critters, pickWeighted, " +
      "maze.inWalls, maze opening, maze secret door, cave gen end, gems gems",
  ],
  [
    "the castle of the flute quest",
    "map_gubbin",
    { seed: 4, level: 6 },
    "gubbin size, maze1, maze2, omit, gubbin wetness, maze rock, cave origin pos, water 2, water 1, terrain 1, " +
      "soul 2, item 5, item 2, gubbin water beast, randomBeast, maze hidden, plot.grabBag:caveHuman, " +
      "gubbin beast, pickWeighted, maze.inWalls, maze opening, gubbin bookshelves, maze secret door",
  ],
  [
    "the mountain tunnel",
    "map_moria",
    { seed: 1 },
    "moria orientation, maze1, maze2, omit, moria end, moria start tile, maze rock, water 1, terrain 1, soul 1, " +
      "item 1, cave beast, randomBeast, maze hidden, pickWeighted, maze.inWalls, maze opening, " +
      "maze secret door, cave gen end",
  ],
  [
    "the basement with vermin",
    "map_rats",
    { seed: 1 },
    "rats rock, maze1, maze2, omit, rats origin, water 2, soul 2, soul 1, item 3, item 2, decoration 1, rats coin, " +
      "deterministicSort pre-shuffle, door options, side room chest, rats.inWalls",
  ],
  [
    "the whale's belly",
    "map_whale",
    { seed: 1 },
    "maze1, maze2, omit, whale origin, water 1, soul 1, item 1, trap 1, randomBeast, maze hidden, pickWeighted, " +
      "deterministicSort pre-shuffle, door options, side room chest, side room beast, maze.inWalls, maze opening, " +
      "whale bookshelf, cave start torch, cave possible torch points, cave gen end",
  ],
])(
  "the plan of %s still uses random numbers for the same steps in the same order",
  (_, type, order, expected) => {
    const { draws } = layOut(type, order);
    expect(
      steps(draws)
        .join(", ")
        .replace(/spacedpoints 2, type (\w+) range/g, "$1"),
    ).toBe(expected);
  },
);

describe("a cave", () => {
  const level = (order: BlueprintOptions) => layOut<MazePlan>("map_cave", order);
  const seeds = Array.from({ length: 20 }, (_, seed) => seed + 1);

  test.each([
    ["a tenth more beasts than usual", -1, (beasts: number) => beasts + Math.ceil(beasts / 10)],
    ["as many beasts as usual", 0, (beasts: number) => beasts],
    ["two more beasts than usual", 8, (beasts: number) => beasts + 2],
  ] as const)(
    "%s live in a cave that inherits a wetness of %i from the cave above",
    (_, aquaticAbove, count) => {
      for (const seed of seeds) {
        const { plan, map } = level({ seed, options: { depth: 1, aquaticAbove, parentMap: undefined } });
        expect([map.aquaticAbove, map.depth]).toEqual([aquaticAbove, 1]);
        const guards = find(plan, ({ soul, landmark }) => soul && landmark).length;
        const beasts = souls(plan).length - souls(plan, "rock").length - guards;
        expect(beasts).toBe(count(Math.floor(0.15 * cells(plan))));
      }
    },
  );

  test("a cave has no stairs down while the hero is at level 1, and has extra exits only far from the place where the game began", () => {
    const count = (plan: MazePlan, type: string) => find(plan, ({ mapType }) => mapType === type).length;
    for (const seed of seeds) {
      expect(count(level({ seed, level: 1 }).plan, "descent")).toBe(0);
      const { plan } = level({ seed, level: 3 });
      expect([count(plan, "descent"), count(plan, "origin") > 0]).toEqual([1, true]);
      expect(count(level({ seed, level: 3, options: { parentPos: origin } }).plan, "origin")).toBe(0);
    }
  });

  test("a cave has no traps if no type of trap suits its level", () => {
    const traps = (depth: number) => {
      const { plan } = level({ seed: 3, level: 10, options: { depth, aquaticAbove: 0 } });
      return find(plan, ({ trap }) => trap).length;
    };
    expect([traps(0) > 0, traps(2)]).toEqual([true, 0]);
  });
});

describe("the gem cave", () => {
  const gifts = (level: number, stats = {}) =>
    Array.from({ length: 12 }, (_, seed) => {
      const { plan } = layOut<GemsPlan>("map_gems", { seed: seed + 1, level, stats });
      expect(plan.giftPosList.every((pos) => plan.getDesc(pos)?.decoration === "rug")).toBe(true);
      return plan.giftPosList.map((pos) => plan.getDesc(pos)?.item as string);
    });

  test.each([
    ["glasses, a sack and a simpler gift", 3, ["glasses", "sack"], ["bomb", "shovel", "veggie", "fruit"]],
    ["a lantern, a drum, and glasses or a sack", 4, ["lantern", "drum"], ["glasses", "sack"]],
    ["a lantern, a drum and bread", 5, ["lantern", "drum", "bread"], []],
    ["a pickaxe, a rope, and a scroll or bread", 6, ["pickaxe", "rope"], ["scroll of earth", "bread"]],
    ["a pickaxe, a rope and a scroll", 8, ["pickaxe", "rope"], ["scroll of earth", "scroll of protect"]],
  ])("the gem cave offers %s at level %i", (_, level, always, oneOf) => {
    for (const offer of gifts(level)) {
      const others = offer.filter((type) => !always.includes(type));
      expect([offer.length, others.length]).toEqual([3, oneOf.length ? 1 : 0]);
      expect(oneOf).toEqual(expect.arrayContaining(others));
    }
  });

  test("the gem cave has a key and a stranger next to its stairs, and its gems are far away", () => {
    for (let seed = 1; seed <= 12; seed++) {
      const { plan } = layOut<GemsPlan>("map_gems", { seed });
      const step = plan.roomOrient as Pos;
      expect(plan.getDesc(plan.doorPos)?.tile).toBe("closed_door");
      expect(plan.doorPos).toEqual(origin.diff(step).diff(step));
      expect(plan.getDesc(origin.diff(step))?.item).toBe("key");
      const [[stranger, pos]] = souls(plan, "npc");
      expect([pos.distanceMoves(origin), stranger.statOverride?.canBully]).toEqual([1, 1]);
      const gems = find(plan, ({ itemStats }) => itemStats?.quest === "gems");
      expect(new Set(gems.map(([{ item }]) => item)).size).toBe(3);
      expect(gems.every(([, at]) => at.distanceMoves(origin) > 3)).toBe(true);
    }
  });
});

test("the castle of the flute quest has one key, and all its torches are lit", () => {
  const { plan } = layOut<MazePlan>("map_gubbin", { seed: 1, level: 9 });
  expect([items(plan, "key").length, souls(plan, "throne").length, souls(plan, "anvil").length]).toEqual([
    1, 2, 1,
  ]);
  const walls = find(plan, ({ tile }, pos) => (pos.x + pos.y) % 2 && /wall|unlit/.test(tile as string));
  expect(walls).toEqual([]);
  expect(plan.getEdges().xMax - plan.getEdges().xMin).toBe(12);
});

describe("the labyrinth", () => {
  const posTreasure = (plan: LabyrinthPlan) => items(plan, "chest")[0][1];

  test("the contents of the labyrinth depend on its monster, its quest and the hero", () => {
    const medusa = layOut<LabyrinthPlan>("map_labyrinth", {
      seed: 5,
      subtype: "giant",
      quest: { monster: "medusa", subQuest: 2 },
    }).plan;
    const traps = find(medusa, ({ trap }) => trap);
    expect(traps).toHaveLength(Math.floor(0.1 * cells(medusa)));
    expect([items(medusa, "mirror").length, souls(medusa, "rock").length]).toEqual([1, 3]);
    expect(souls(medusa, "princess")[0][0].statOverride?.destination).toBe(origin);

    const minotaur = layOut<LabyrinthPlan>("map_labyrinth", { seed: 5 }).plan;
    expect(find(minotaur, ({ trap, soul }) => trap || soul === "princess")).toEqual([]);
    expect(souls(minotaur)).toHaveLength(1);
    expect(posTreasure(minotaur).distanceExact(origin)).toBeGreaterThanOrEqual(5);
  });

  test("the monster of a flooded labyrinth can't reach the entrance and the treasure", () => {
    const { plan } = layOut<LabyrinthPlan>("map_labyrinth", {
      seed: 5,
      stats: swimmer,
      quest: { monster: "whale" },
    });
    const treasure = posTreasure(plan);
    expect(plan.getDesc(treasure)).toMatchObject({ tile: "swamp", itemStats: { boost: 1 } });
    for (const pos of [origin, treasure]) expect(plan.graph?.node(plan.convertToFPP(pos))?.weight).toBe(0);
    expect(find(plan, ({ trap, tile }) => trap || tile === "floor")).toEqual([]);
  });
});

test("the exit of the mountain tunnel is far from the entrance, and is one of the exits that the compass suggests", () => {
  for (let seed = 1; seed <= 20; seed++) {
    const { plan } = layOut<MoriaPlan>("map_moria", { seed });
    const { xMin, xMax, yMin, yMax } = plan;
    expect([xMax - xMin, yMax - yMin].sort((a, b) => a - b)).toEqual([8, 22]);
    expect(plan.exitPos.distanceMoves(origin)).toBe(19);
    expect(plan.possibleExitPos.filter((pos) => pos.same(plan.exitPos))).toHaveLength(1);
    expect(plan.getDesc(plan.exitPos)?.tile).toBe("stairs_up");
    expect(plan.wolfSpawnPos.every((pos) => plan.within(pos))).toBe(true);
  }
});

describe("the basement with vermin", () => {
  test("the basement has as many vermin as its quest asks for, and a warning sign near the door to the water tank", () => {
    const { plan } = layOut<MazePlan>("map_rats", { seed: 1, level: 1, quest: { ratCount: 7 } });
    const vermin = find(plan, ({ questSoul }) => questSoul === "rats");
    expect(vermin).toHaveLength(7);
    expect(vermin.every(([{ statOverride }]) => statOverride?.questKill && statOverride.hide === null)).toBe(
      true,
    );
    const [[, sign]] = find(plan, ({ text }) => text);
    const [[, door]] = find(plan, ({ tile, landmark }) => tile === "closed_door" && landmark);
    expect(sign.distanceCity(door)).toBeLessThanOrEqual(3);
  });

  test("the basement is flooded for a hero who lives under water, and then has no water tank", () => {
    const { plan } = layOut<MazePlan>("map_rats", { seed: 3, stats: swimmer });
    expect(plan.roomCenter).toBeUndefined();
    expect(find(plan, ({ decoration, text }) => decoration || text)).toEqual([]);
    expect(souls(plan, "table").every(([{ tile }]) => tile === "water")).toBe(true);
  });
});

test("the entrance of the whale's belly is never in the middle", () => {
  for (let seed = 1; seed <= 60; seed++) {
    const { plan } = layOut<MazePlan>("map_whale", { seed, stats: { size: 1 } });
    const { x, y } = plan.convertToFPP(origin);
    expect(Math.max(Math.abs(x - 5), Math.abs(y - 5))).toBeGreaterThan(1);
    expect([souls(plan, "rock").length, items(plan, "key").length]).toEqual([1, 4]);
    expect(find(plan, ({ trap }) => trap === "hole")).toEqual([]);
  }
});
