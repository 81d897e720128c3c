import { describe, expect, test } from "vitest";
import type { MapName } from "../../../data/maps";
import type { StatOverrides } from "../../../data/stats";
import { Pos } from "../../core/pos";
import { alter, enter, give, ground, put } from "../../testing/fixture";
import { type Call, stage } from "../../testing/stage";
import { Trap } from "../../world/trap";
import { Beast } from "../beast";
import { Hero } from "../hero";

const begin = (stats: StatOverrides = {}, rows = ["...", "...", "..."]) => enter(ground(rows), stats, 1, 1);
const counters = (told: Call[]) =>
  told.filter(({ name }) => name === "analyticInc").map(({ args }) => args.join(" "));

test("creating a hero uses one random number", () => {
  const { prng } = stage();
  new Hero();
  expect(prng.useCount).toBe(0);
});

test("a deed with an amount of 0 counts as one", () => {
  stage();
  const hero = new Hero();
  hero.deed("rest", 0);
  hero.deed("rest", 3);
  expect([hero.getDeed("rest"), hero.getDeed("move"), hero.turns()]).toEqual([4, 0, 1]);
});

test.each<[MapName, string]>([
  ["map_farwander", "open_map_move"],
  ["map_cave", "cave_move"],
  ["map_labyrinth", "other_move"],
])("a step on %s also counts as %s", (type, deed) => {
  stage();
  const hero = begin();
  hero.map.type = type;
  hero.incMoves();
  expect(hero.deeds).toEqual({ move: 1, [deed]: 1 });
});

describe("pictures", () => {
  test.each<[string, StatOverrides, Partial<Hero>, string]>([
    ["a man", {}, {}, "hero"],
    ["a woman", {}, { gender: 0 }, "hero_lady"],
    ["a hero with a class", {}, { subtype: "elf" }, "hero_elf"],
    ["a werewolf in human form", { lycanthropy: true }, { subtype: "werewolf" }, "hero"],
    [
      "a werewolf in wolf form",
      { lycanthropy: true },
      { subtype: "werewolf", animalForm: 1 },
      "hero_werewolf",
    ],
    ["a selkie on land", { sealForm: true }, { subtype: "selkie" }, "hero_lady"],
    ["a selkie in water", { sealForm: true }, { subtype: "selkie", animalForm: 1 }, "seal"],
  ])("%s has the right picture", (_, stats, fields, image) => {
    stage();
    const hero = Object.assign(begin(stats), fields);
    expect(hero.getImageInternal()).toBe(image);
  });

  test("the hero's picture stays the same until it is reset", () => {
    stage();
    const hero = begin();
    expect(hero.getImage()).toBe("hero");
    hero.subtype = "elf";
    expect([hero.getImage(), hero.outdatedImage()]).toEqual(["hero", true]);
    hero.resetImage();
    expect([hero.getImage(), hero.outdatedImage()]).toEqual(["hero_elf", false]);
  });
});

test.each<[string, Partial<Hero>, boolean, string | undefined]>([
  ["after the last extra turn", { midTurn: true, confused: 1 }, false, undefined],
  ["frozen", { freeze: 1, sleep: 1 }, false, "frozen"],
  ["resting", { rested: 1, restRemaining: 2 }, false, "zzz2"],
  ["confused", { confused: 1, surprise: true }, false, "confused"],
  ["poisoned, but only urgent icons are shown", { poison: { turn: 0, count: 0 } }, true, undefined],
  ["with extra turns", { midTurn: true, extraTurns: 1, surprise: true }, false, "time"],
  ["poisoned", { poison: { turn: 0, count: 0 } }, false, "poison"],
])("the icon above the hero is right: %s", (_, fields, priority, icon) => {
  stage();
  expect(Object.assign(begin(), fields).getStatus(priority)).toBe(icon);
});

test("a hero in water can't be confused, blinded or made to hallucinate", () => {
  const { logCalls } = stage();
  const wet = begin({}, ["...", ".~.", "..."]);
  logCalls.length = 0;
  expect([wet.strikeConfused(), wet.strikeHallucinate(), wet.strikeBlind()]).toEqual([0, 0, 0]);
  expect(counters(logCalls)).toEqual([]);
  const dry = begin();
  dry.strikeConfused(12);
  expect(dry.confused).toBe(6);
});

test("a hero who becomes observant sees hidden souls and traps at once", () => {
  const { logCalls } = stage();
  const hero = begin();
  const { map } = hero;
  const lurker = put(new Beast("wolf", map), map, 0, 0);
  lurker.hidden = 1;
  put(new Beast("goat", map), map, 2, 2);
  const tile = map.getTile(new Pos(2, 0))!;
  tile.trap = new Trap("spike_trap", tile);
  logCalls.length = 0;
  const [glass] = give(hero, "rod");
  const shown = () =>
    logCalls
      .filter(({ name }) => name === "soulMovement" || name === "trapMovement")
      .map(({ args }) => args[1]);
  expect(shown()).toEqual([]);
  const before = hero.trackAppears();
  alter(hero, { observant: 1 });
  hero.enactAppears(before);
  expect(shown()).toEqual([lurker, tile.trap]);
  expect(glass.compass).toBeNull();
});

test("a selkie changes its form when it leaves the water", () => {
  stage();
  const hero = begin({ sealForm: true }, ["...", ".~.", "..."]);
  expect(hero.animalForm).toBe(1);
  put(hero, hero.map, 0, 0);
  expect(hero.animalForm).toBe(0);
});
