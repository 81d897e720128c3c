import { beforeEach, describe, expect, test } from "vitest";
import type { MapName } from "../../data/maps";
import type { SoulName } from "../../data/npcs";
import type { StatOverrides } from "../../data/stats";
import type { ItemName } from "../../data/stuff";
import { Pos } from "../core/pos";
import type { Habitat } from "../map/habitat";
import { give, ground, put } from "../testing/fixture";
import { stage } from "../testing/stage";
import type { Tile } from "../world/tile";
import { Trap } from "../world/trap";
import { Soul } from "./soul";

beforeEach(() => void stage());

function stand(type: SoulName, map: Habitat, stats: StatOverrides = {}, x = 0, y = 0): Soul {
  return put(new Soul(type, map, { statOverride: stats }), map, x, y);
}

const east = new Pos(0, 1);

/** Returns the number of tries until the step to the east succeeds, or 0 if it is impossible. */
function tries(soul: Soul): number {
  for (let n = 1; n < 9; n++) {
    const before = JSON.stringify(soul.struggle);
    const probe = soul.traverse(soul.tile, soul.map.getTile(east), east);
    expect(JSON.stringify(soul.struggle)).toBe(before);
    expect(soul.traverse(soul.tile, soul.map.getTile(east), east, true)).toBe(probe);
    if (probe !== 1) return probe ? n : 0;
  }
  return Number.POSITIVE_INFINITY;
}

describe("a step", () => {
  test.each<[string, string, SoulName, StatOverrides, ItemName[], number]>([
    ["a wolf walks over grass without a struggle", "..", "wolf", {}, [], 1],
    ["a wolf can't step into a wall", ".#", "wolf", {}, [], 0],
    ["a wolf needs two tries to step onto a hill", ".n", "wolf", {}, [], 2],
    ["a wolf needs three tries to step onto a mountain", ".^", "wolf", {}, [], 3],
    ["a hero can't step onto a mountain", ".^", "hero", {}, [], 0],
    [
      "a hero with the `climb` stat needs two tries to step onto a mountain",
      ".^",
      "hero",
      { climb: 1 },
      [],
      2,
    ],
    ["a hero with the `climb` stat steps onto a hill at the first try", ".n", "hero", { climb: 1 }, [], 1],
    ["a hero needs two tries to leave a swamp", "s.", "hero", {}, [], 2],
    ["a frog leaves a swamp at the first try", "s.", "frog", {}, [], 1],
    ["a hero needs two tries to get out of the water", "~.", "hero", {}, [], 2],
    ["a hero with a towel gets out of the water at the first try", "~.", "hero", {}, ["towel"], 1],
    ["a hero swims without a struggle", "~~", "hero", {}, [], 1],
    [
      "a hero with `waterStruggle` needs two tries for each step in the water",
      "~~",
      "hero",
      { waterStruggle: 1 },
      [],
      2,
    ],
    ["a rat can't step into the water", ".~", "rat", {}, [], 0],
    ["a bird flies over water without a struggle", ".~", "bird", {}, [], 1],
    [
      "a wolf with `addStruggle` needs three tries to step onto a hill",
      ".n",
      "wolf",
      { addStruggle: 1 },
      [],
      3,
    ],
    [
      "a wolf with `addStruggle` walks over grass without a struggle",
      "..",
      "wolf",
      { addStruggle: 1 },
      [],
      1,
    ],
  ])("%s", (_, land, type, stats, items, expected) => {
    const soul = stand(type, ground([land]), stats);
    give(soul, ...items);
    expect(tries(soul)).toBe(expected);
  });

  test.each([
    ["a tiny soul needs three tries to leave a web", "web", 1, 3],
    ["a soul of medium size needs two tries to leave a web", "web", 2, 2],
    ["a huge soul leaves a web at the first try", "web", 3, 1],
    ["a soul of medium size needs two tries to leave a hole", "hole", 2, 2],
    ["a huge soul leaves a hole at the first try", "hole", 3, 1],
  ] as const)("%s", (_, trap, size, expected) => {
    const soul = stand("wolf", ground([".."]), { size });
    soul.tile.trap = new Trap(trap, soul.tile);
    expect(tries(soul)).toBe(expected);
  });

  test("a pirate struggles with every step on land, but a pirate with a pegleg struggles only on difficult ground", () => {
    const pirate = stand("hero", ground([".."]));
    pirate.subtype = "pirate";
    expect(tries(pirate)).toBe(2);
    give(pirate, "pegleg");
    pirate.struggle = null;
    expect(tries(pirate)).toBe(1);
    const climber = stand("hero", ground([".n"]));
    climber.subtype = "pirate";
    give(climber, "pegleg");
    expect(tries(climber)).toBe(3);
  });

  test("a soul that changes direction during a difficult step loses its progress", () => {
    const map = ground(["s.", ".."]);
    const soul = stand("hero", map);
    const south = new Pos(1, 0);
    const step = (pos: Pos) => soul.traverse(soul.tile, map.getTile(pos), pos, true);
    expect([step(east), step(south), step(east), step(east)]).toEqual([1, 1, 1, 2]);
  });

  test("a wide soul can't step diagonally past a wall in a cave", () => {
    const corner = new Pos(1, 1);
    const blocked = (type: MapName, drawing: string[]) => {
      const map = ground(drawing, type);
      const soul = stand("wolf", map, { wide: 1 });
      return soul.traverse(soul.tile, map.getTile(corner), corner) === 0;
    };
    expect(blocked("map_cave", [".#", ".."])).toBe(true);
    expect(blocked("map_cave", ["..", ".."])).toBe(false);
    expect(blocked("map_farwander", [".#", ".."])).toBe(false);
  });
});

describe("water, air and heat", () => {
  function lossesOver(turns: number, soul: Soul): number[] {
    return Array.from({ length: turns }, () => {
      const before = soul.hp;
      soul.exposure();
      return before - soul.hp;
    });
  }

  test.each<[string, string, MapName, StatOverrides, ItemName[], number[]]>([
    ["a hero can swim on an open map", "~", "map_farwander", {}, [], [0, 0, 0, 0]],
    [
      "a hero who can't swim drowns faster and faster",
      "~",
      "map_farwander",
      { noSwim: 1 },
      [],
      [0, 0, 0.5, 1, 1.5],
    ],
    ["a hero drowns in the water of a cave", "~", "map_cave", {}, [], [0, 0, 0.5, 1]],
    ["the desert hurts a hero from the third turn on", "d", "map_farwander", {}, [], [0, 0, 0.5, 0.5]],
    [
      "the desert hurts a hero in armour from the second turn on",
      "d",
      "map_farwander",
      {},
      ["leather"],
      [0, 0.5, 0.5],
    ],
    [
      "the desert hurts a hero in metal armour from the first turn on",
      "d",
      "map_farwander",
      {},
      ["plate"],
      [0.5, 0.5],
    ],
    [
      "the desert doesn't hurt a soul with the `cool` stat",
      "d",
      "map_farwander",
      { cool: 1 },
      [],
      [0, 0, 0, 0],
    ],
    [
      "a water creature dries out on land",
      ".",
      "map_farwander",
      { aquatic: 1 },
      [],
      [0, 0, 0, 0, 0, 0.5, 0.5],
    ],
    [
      "a water creature doesn't dry out in a swamp",
      "s",
      "map_farwander",
      { aquatic: 1 },
      [],
      [0, 0, 0, 0, 0, 0, 0],
    ],
  ])("%s", (_, land, type, stats, items, expected) => {
    const soul = stand("hero", ground([land], type), { hp: 9, ...stats });
    give(soul, ...items);
    expect(lossesOver(expected.length, soul)).toEqual(expected);
  });

  test("a soul that is climbing out of the water doesn't drown", () => {
    const soul = stand("hero", ground(["~."], "map_cave"));
    expect(soul.drowning()).toBe(true);
    soul.traverse(soul.tile, soul.map.getTile(east), east, true);
    expect(soul.drowning()).toBe(false);
  });

  test("water fills buckets, and ruins scrolls that aren't in a spellbook", () => {
    const wet = stand("hero", ground(["~"]), { sack: 1, spellbook: 0 });
    give(wet, "bucket of milk", "bucket", "bucket of milk", "scroll of heal");
    wet.wetCheck();
    expect(wet.allItemsList()).toEqual(["bucket of water", "bucket of milk", "bucket of water"]);
    const scholar = stand("hero", ground(["~"]), { spellbook: true });
    give(scholar, "scroll of heal", "scroll of fire");
    scholar.wetCheck();
    expect(scholar.allItemsList()).toHaveLength(2);
  });
});

describe("arriving on a square", () => {
  function arrive(soul: Soul, speed = 4): boolean | undefined {
    return soul.setPos(east, soul.map.getTile(east) as Tile, soul.map, speed);
  }

  test("a bird above a cornfield is visible while it flies, and hides when it lands", () => {
    const bird = stand("bird", ground(["cc"]));
    bird.land();
    expect([bird.flying(), bird.getHidden()]).toEqual([false, true]);
    arrive(bird);
    expect([bird.flying(), bird.getHidden()]).toEqual([true, false]);
    bird.land();
    expect(bird.getHidden()).toBe(true);
  });

  test.each<[string, StatOverrides, ItemName[], number]>([
    ["spikes hurt a wolf", {}, [], 0.5],
    ["spikes don't hurt a tiny soul", { size: 1 }, [], 0],
    ["spikes don't hurt a flier", { flight: 1 }, [], 0],
    ["spikes don't hurt a soul with boots", { human: 1 }, ["boots"], 0],
  ])("%s", (_, stats, items, loss) => {
    const soul = stand("wolf", ground([".."]), { hp: 4, ...stats });
    give(soul, ...items);
    const tile = soul.map.getTile(east) as Tile;
    tile.trap = new Trap("spike_trap", tile);
    expect(arrive(soul)).toBe(false);
    expect(4 - soul.hp).toBe(loss);
  });

  test("a rider whose steed is killed by a trap continues on foot", () => {
    const map = ground([".."]);
    const rider = stand("hero", map);
    const steed = new Soul("horse", map, { statOverride: { hp: 0.5 } });
    const fallen: Soul[] = [];
    map.choir.deathEffects = (soul) => fallen.push(soul) > 0;
    rider.mount(steed);
    const tile = map.getTile(east) as Tile;
    tile.trap = new Trap("spike_trap", tile);
    expect(arrive(rider)).toBe(false);
    expect([rider.steed, rider.hp, fallen]).toEqual([null, 3, [steed]]);
  });
});

test("on another map, neither a rider nor its steed still struggles to reach a square", () => {
  const rider = stand("hero", ground(["."]));
  rider.mount(new Soul("horse", rider.map));
  for (const soul of [rider, rider.steed])
    Object.assign(soul ?? {}, { struggle: { pos: east, count: 1, challenge: 1 } });
  const map = ground([".."]);
  rider.setPos(east, map.getTile(east) as Tile, map);
  expect([rider.struggle, rider.steed?.struggle]).toEqual([null, null]);
});

test("a fall hurts a huge soul in armour, but not a tiny soul", () => {
  const giant = stand("wolf", ground(["."]), { size: 3 });
  const [armour] = give(giant, "leather");
  expect(giant.fallDamage(2)).toBe(2 + (armour.stat("defense") ?? 0));
  expect(stand("rat", ground(["."])).fallDamage(2)).toBe(0);
});
