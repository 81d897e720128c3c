import { expect, test, vi } from "vitest";
import type { NpcName } from "../../data/npcs";
import { origin, Pos } from "../core/pos";
import { Plan } from "../plan/plan";
import type { Quest } from "../quest/quest";
import type { Quests } from "../quest/sharedFields";
import { Beast } from "../soul/beast";
import { Npc } from "../soul/npc";
import { enter, ground, put } from "../testing/fixture";
import { type Call, stage, standIn } from "../testing/stage";
import { AnteroomHabitat } from "./anteroom";
import { BlacksmithHabitat } from "./blacksmith";
import { EscortHabitat } from "./escort";
import { GrandmaHabitat } from "./grandma";
import type { Habitat } from "./habitat";
import { HutHabitat } from "./hut";
import { MidFloorHabitat } from "./midfloor";
import { Story1Habitat } from "./story1";
import { TopFloorHabitat } from "./topfloor";

/** Starts a game with these quests. Gives the map nine floor tiles and puts the hero on its origin. */
function room<M extends Habitat>(map: M, quests: Record<string, object> = {}) {
  const calls: Call[] = [];
  const spent = new Set<string>();
  const onetime = (key: string) => !spent.has(key) && !!spent.add(key);
  const made = Object.fromEntries(
    Object.entries(quests).map(([type, quest]) => [type, standIn<Quest>(quest, calls)]),
  );
  const { logCalls } = stage({ log: { onetime }, plot: { quests: made as Quests } });
  for (let x = 0; x < 3; x++) for (let y = 0; y < 3; y++) map.addTile(new Pos(x, y), "floor");
  const hero = enter(map);
  const cuts = () => logCalls.filter(({ name }) => /utkey$/.test(name)).map(({ args }) => args[0]);
  return { map, hero, calls, cuts };
}

function meet(map: Habitat, type: NpcName): Npc {
  const npc = new Npc(type, map);
  map.choir.npcRegistry.push(npc);
  put(npc, map, 1, 1);
  return npc;
}

test("entering a hut is a sin only the first time, and never through a consecrated door", () => {
  const { map, hero } = room(new HutHabitat(new Plan()));
  const commit = vi.spyOn(hero, "commitSin").mockImplementation(() => undefined);
  const street = ground(["..."]);
  [1, 2].forEach((y) => {
    map.getTile(origin)?.setPortal(new Pos(0, y), street);
    const door = street.getTile(new Pos(0, y));
    if (door && y === 2) door.consecrated = true;
    map.activate();
    map.activate();
  });
  expect(commit.mock.calls).toEqual([["hut"]]);
});

test("in grandma's house, the escape thread works only after the quest, and never on the exit", () => {
  const quest = { complete: 0 };
  const { map, hero } = room(new GrandmaHabitat(new Plan()), { grandma: quest });
  const blocked = () => [0, 1].map((y) => put(hero, map, 0, y) && map.threadBlock());
  expect(blocked()).toEqual([true, true]);
  quest.complete = 1;
  expect(blocked()).toEqual([true, false]);
});

test("the smith speaks to a hero who enters the forge, but only after the smith himself has gone there", () => {
  const quest = { state: 1 };
  const { map, calls } = room(new BlacksmithHabitat(new Plan()), { blacksmith: quest });
  const smith = meet(map, "blacksmith");
  map.activate();
  quest.state = 2;
  map.activate();
  expect(calls).toEqual([{ name: "npcHit", args: [map, origin, smith] }]);
});

test("the stranger in the temple's anteroom disappears when the hero leaves, and a hero who goes outside can no longer be blessed", () => {
  const quest = { state: 2 };
  const { map } = room(new AnteroomHabitat(new Plan()), { temple: quest });
  const keeper = meet(map, "temple");
  map.deactivate(ground(["."], "map_temple"));
  expect([keeper.tile?.getSoul(), quest.state]).toEqual([undefined, 2]);
  map.deactivate(ground(["."]));
  expect(quest.state).toBe(3);
});

test.each(
  Object.entries({
    "grandma's grandson warns a hero who can't get through the locked door": {
      door: "closed_door",
      stats: {},
      warned: 1,
    },
    "grandma's grandson doesn't warn a hero about an open door": {
      door: "open_door",
      stats: {},
      warned: 0,
    },
    "grandma's grandson doesn't warn a hero who can dig about the locked door": {
      door: "closed_door",
      stats: { mine: 1 as const },
      warned: 0,
    },
    "grandma's grandson doesn't warn a giant about the locked door": {
      door: "closed_door",
      stats: { size: 3 },
      warned: 0,
    },
  }),
)("%s", (_, { door, stats, warned }) => {
  const { map, hero } = room(new TopFloorHabitat(new Plan()), {
    grandma: { grandsonKey: undefined, getDoorTile: () => ({ type: door }) },
  });
  const say = vi.spyOn(meet(map, "grandson"), "saySaykey").mockImplementation(() => 1);
  hero.setStatOverrides(stats);
  map.deactivate();
  map.deactivate();
  expect(say).toHaveBeenCalledTimes(warned);
});

test.each(
  Object.entries({
    "a floor of grandma's house without beasts is peaceful, and its flooded centre dries out": {
      beast: null,
      peaceful: true,
      center: "floor",
    },
    "a floor of grandma's house with only a tame beast is peaceful, and its flooded centre dries out": {
      beast: { tame: 1, aggressive: 1 },
      peaceful: true,
      center: "floor",
    },
    "a visible enemy keeps a floor of grandma's house hostile and its centre under water": {
      beast: { aggressive: 1 },
      peaceful: false,
      center: "water",
    },
    "a hidden enemy keeps a floor of grandma's house hostile, but its flooded centre dries out": {
      beast: { aggressive: 1, hidden: 1 },
      peaceful: false,
      center: "floor",
    },
    "an enemy that hides in the flooded centre of a floor of grandma's house keeps it under water": {
      beast: { aggressive: 1, hidden: 1 },
      at: 1,
      peaceful: false,
      center: "water",
    },
  }),
)("%s", (_, { beast, at = 2, peaceful, center }) => {
  const { map, cuts } = room(new MidFloorHabitat(new Plan(), 1));
  map.mapCenter = new Pos(1, 1);
  map.subtype = "water";
  const tile = map.getTile(map.mapCenter);
  if (tile) tile.type = "water";
  if (beast) {
    const soul = new Beast("rat", map, { statOverride: { noTickHandle: 1, ...beast } as never });
    put(soul, map, at, at);
    map.choir.birthSoul(soul);
    soul.hidden = (beast as { hidden?: number }).hidden;
  }
  map.tick();
  expect([map.peaceful, tile?.type]).toEqual([peaceful, center]);
  expect(cuts()).toEqual(center === "floor" ? ["grandma_midfloor_water"] : []);
});

test("after a successful escort quest, the princess appears in her castle and takes a short walk, but only once", () => {
  const quest = { success: false };
  const plan = new Plan();
  plan.letterTiles.set("D", new Pos(1, 1)).set("E", new Pos(2, 2));
  const { map } = room(new EscortHabitat(plan), { escort: quest });
  map.activate();
  map.tick();
  expect(map.choir.getSoulCount()).toBe(0);
  quest.success = true;
  map.activate();
  map.activate();
  const charge = map.getSoul(new Pos(1, 1));
  expect([map.choir.getSoulCount(), charge?.quest]).toEqual([1, "escort"]);
  map.tick();
  expect([map.victoryShown, charge?.pos.same(new Pos(2, 2))]).toEqual([true, true]);
});

test.each([
  ["in story mode, the hero can't go back to bed until the story's `state` is above 9", 9, 0],
  ["in story mode, the hero can go back to bed once the story's `state` is above 9", 9.5, 2],
] as const)("%s", (_, state, result) => {
  const { map, hero, cuts } = room(new Story1Habitat(new Plan()), { story: { state } });
  map.addTile(new Pos(0, 1), "bed");
  vi.spyOn(map, "bedCheck").mockReturnValue(2);
  expect(map.move(hero, new Pos(0, 1))).toBe(result);
  expect(cuts()).toEqual(result ? [] : ["story_cutscene_0"]);
});
