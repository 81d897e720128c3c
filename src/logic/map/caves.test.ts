import { afterEach, expect, test, vi } from "vitest";
import type { MapName } from "../../data/maps";
import type { TerrainName } from "../../data/terrain";
import { origin, Pos } from "../core/pos";
import { Item } from "../item/item";
import { Plan } from "../plan/plan";
import { Beast } from "../soul/beast";
import { alter, enter, put } from "../testing/fixture";
import { type Call, type Cast, stage } from "../testing/stage";
import type { Tile } from "../world/tile";
import { CaveHabitat } from "./cave";
import type { Habitat } from "./habitat";
import { LabyrinthHabitat } from "./labyrinth";

const letters: Record<string, TerrainName> = { _: "floor", "~": "water", "#": "wall", "+": "tiles" };

/** Creates the tiles of a map from letters. The first letter is the origin. */
function dig<M extends Habitat>(map: M, rows: string[], type: MapName = "map_cave"): M {
  map.type = type;
  rows.forEach((row, x) => {
    [...row].forEach((letter, y) => {
      if (letters[letter]) map.addTile(new Pos(x, y), letters[letter]).visible = true;
    });
  });
  return map;
}

function drawn(map: Habitat): string[] {
  const rows: string[] = [];
  for (let x = map.xMin; x <= map.xMax; x++) {
    let row = "";
    for (let y = map.yMin; y <= map.yMax; y++) {
      const type = map.getTile(new Pos(x, y))?.type;
      row += Object.keys(letters).find((letter) => letters[letter] === type) ?? " ";
    }
    rows.push(row);
  }
  return rows;
}

const cuts = (told: Call[]) =>
  told.filter(({ name }) => /utkey$/.test(name)).map(({ name, args }) => [name, args[0]]);
const once = () => {
  const spent = new Set<string>();
  return (key: string) => !spent.has(key) && !!spent.add(key);
};
const setUp = (cast: Cast = {}) => stage({ ...cast, log: { onetime: once(), ...cast.log } });

afterEach(() => vi.restoreAllMocks());

test("a flood in a cave starts after one turn, spreads over the floor by one square a turn, and reveals no hidden tile", () => {
  setUp();
  const cave = dig(new CaveHabitat(new Plan()), ["~___", "_#+_", "_#__", "~  _"]);
  enter(cave, { noTickHandle: 1 } as never, 2, 3);
  cave.flood = 2;
  const corner = cave.getTile(new Pos(0, 1)) as Tile;
  corner.visible = false;
  const seen: string[][] = [];
  for (let turn = 0; turn < 4; turn++) {
    cave.tick();
    seen.push(drawn(cave));
  }
  expect(seen).toEqual([
    ["~___", "_#+_", "_#__", "~  _"],
    ["~~__", "~#+_", "~#__", "~  _"],
    ["~~~_", "~#+_", "~#__", "~  _"],
    ["~~~~", "~#+_", "~#__", "~  _"],
  ]);
  expect(corner.visible).toBe(false);
});

test("a cave collapses at the fourth loud noise", () => {
  const { logCalls } = setUp();
  const cave = dig(new CaveHabitat(new Plan(), 1), ["____"]);
  const hero = enter(cave);
  const rat = put(new Beast("rat", cave), cave, 0, 2);
  cave.choir.birthSoul(rat);
  rat.sleep = 1;
  const rocks = vi.fn();
  Item.cast.rock = rocks;
  const results = [1, 2, 3, 4].map(() => cave.caveIn(hero, "Bang."));
  expect(results).toEqual([undefined, undefined, undefined, 1]);
  expect(cuts(logCalls)).toEqual([
    ["minorCutkey", "rockfall_1"],
    ["minorCutkey", "rockfall_2"],
    ["minorCutkey", "rockfall_3"],
    ["setCutkey", "rockfall_4"],
  ]);
  expect(rocks.mock.calls.map((args) => args[3])).toEqual([true, false, false]);
  expect([rat.sleep, cave.caveInNear()]).toEqual([0, 4]);

  // No rocks fall if nobody caused the cave-in, or if `omitRockFalls` is set.
  expect([cave.caveIn(null, "Drums."), cave.caveIn(hero, "A spell.", true, "asura")]).toEqual([1, 1]);
  expect(rocks).toHaveBeenCalledTimes(3);
  expect(logCalls.filter(({ name }) => name === "setCutkey").map(({ args }) => args[1])).toEqual([
    { text: "Bang. There is a cave-in. Nothing survives.", bgChar: "hero" },
    { text: "Drums. There is a cave-in. Nothing survives.", bgChar: "bomb_lit" },
    { text: "A spell. There is a cave-in. Nothing survives.", bgChar: "asura" },
  ]);
});

test.each(
  Object.entries({
    "entering the top level of a cave isn't a sin": { depth: 0, consecrated: false, sins: [], hints: [] },
    "entering a deeper level of a cave is a sin, but only the first time": {
      depth: 1,
      consecrated: false,
      sins: ["cave"],
      hints: ["deepCave", "deepCave"],
    },
    "entering a deeper level of a cave over consecrated stairs isn't a sin": {
      depth: 1,
      consecrated: true,
      sins: [],
      hints: ["deepCave", "deepCave"],
    },
    "entering a cave that has no levels isn't a sin": {
      depth: undefined,
      consecrated: false,
      sins: [],
      hints: [],
    },
  }),
)("%s", (_, { depth, consecrated, sins, hints }) => {
  const { logCalls } = setUp();
  const above = dig(new CaveHabitat(new Plan()), ["_"]);
  const cave = dig(new CaveHabitat(new Plan(), depth), ["____", "____", "____"]);
  const stairs = above.getTile(origin);
  cave.getTile(origin)?.setPortal(origin, above);
  if (stairs) stairs.consecrated = consecrated;
  const hero = enter(cave);
  const committed = vi.spyOn(hero, "commitSin").mockImplementation(() => undefined);
  cave.activate();
  cave.activate();
  expect(committed.mock.calls.flat()).toEqual(sins);
  expect(logCalls.filter(({ name }) => name === "cacheMiniTutorialMinor").map(({ args }) => args[0])).toEqual(
    hints,
  );
  expect(logCalls.filter(({ name }) => name === "achievement")).toHaveLength(1);
  const inside = cave.getAllPos().filter((pos) => !cave.outsideOriginalScope(pos));
  expect(inside.map(String)).toEqual(["1,1", "1,2"]);
});

/**
 * A labyrinth without inner walls. The entrance is in a corner, the hero in the centre, and the monster between them.
 */
function labyrinth(cast: Cast = {}) {
  const { logCalls, prng } = setUp({ plot: { actionCount: 10, ...cast.plot } });
  const map = dig(new LabyrinthHabitat(new Plan()), Array<string>(9).fill("_________"), "map_labyrinth");
  const hero = enter(map, {}, 4, 4);
  const monster = new Beast("minotaur", map, { questSoul: "labyrinth", statOverride: { monster: 1 } });
  put(monster, map, 2, 2);
  map.choir.birthSoul(monster);
  return { map, hero, monster, logCalls, prng };
}

test.each(
  Object.entries({
    "the labyrinth's monster stays where it is if the hero comes back after one action": {
      left: 10,
      now: 11,
      sleep: 0,
      moves: false,
      draws: 0,
    },
    "the labyrinth's monster moves away from the entrance if the hero comes back after two actions": {
      left: 10,
      now: 12,
      sleep: 0,
      moves: true,
      draws: 1,
    },
    "the labyrinth's monster doesn't move away from the entrance while it sleeps": {
      left: 10,
      now: 20,
      sleep: 1,
      moves: false,
      draws: 0,
    },
    "the labyrinth's monster doesn't move away when the hero comes for the first time": {
      left: 0,
      now: 20,
      sleep: 0,
      moves: false,
      draws: 0,
    },
  } as const),
)("%s", (_, { left, now, sleep, moves, draws }) => {
  const { map, monster, prng } = labyrinth({ plot: { actionCount: now } });
  map.resetLeaveActionCount = left;
  monster.sleep = sleep;
  const before = prng.useCount;
  const moved = vi.spyOn(map, "moveSoul").mockImplementation(() => []);
  map.activate();
  expect([moved.mock.calls.length > 0, prng.useCount - before]).toEqual([moves, draws]);
  if (moves) expect((moved.mock.calls[0][1] as Pos).distanceMoves(origin)).toBeGreaterThan(3);
  map.activate();
  expect(moved).toHaveBeenCalledTimes(moves ? 1 : 0);
});

test("in the labyrinth, the escape thread leads back to the entrance unless a soul is there or an enemy is right behind the hero", () => {
  const { map, hero, monster, logCalls } = labyrinth();
  expect([map.threadBlock(), map.useThread(), hero.teleportTarget?.pos.same(origin)]).toEqual([
    false,
    1,
    true,
  ]);
  hero.posOld = monster.pos;
  expect(map.useThread()).toBe(0);
  hero.extraTurns = 1;
  expect(map.useThread()).toBe(1);
  hero.extraTurns = 0;
  alter(monster, { tame: 1 });
  expect(map.useThread()).toBe(1);
  put(monster, map, 0, 0);
  expect(map.useThread()).toBe(0);
  expect(cuts(logCalls).map(([, key]) => key)).toEqual([
    "labyrinth_monsterbehind",
    "labyrinth_monsterentrance",
  ]);
  put(hero, map, 0, 0);
  expect(map.threadBlock()).toBe(true);
});
