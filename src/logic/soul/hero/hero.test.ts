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

test("a new hero draws once", () => {
  const { prng } = stage();
  new Hero();
  expect(prng.useCount).toBe(0);
});

test("a deed of 0 counts as one", () => {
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
])("a step on %s is a deed of its own", (type, deed) => {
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
    ["a class", {}, { subtype: "elf" }, "hero_elf"],
    ["a werewolf by day", { lycanthropy: true }, { subtype: "werewolf" }, "hero"],
    ["a werewolf by night", { lycanthropy: true }, { subtype: "werewolf", animalForm: 1 }, "hero_werewolf"],
    ["a selkie ashore", { sealForm: true }, { subtype: "selkie" }, "hero_lady"],
    ["a selkie at sea", { sealForm: true }, { subtype: "selkie", animalForm: 1 }, "seal"],
  ])("%s", (_, stats, fields, image) => {
    stage();
    const hero = Object.assign(begin(stats), fields);
    expect(hero.getImageInternal()).toBe(image);
  });

  test("stay until they are reset", () => {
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
  ["poisoned, when others matter more", { poison: { turn: 0, count: 0 } }, true, undefined],
  ["with extra turns", { midTurn: true, extraTurns: 1, surprise: true }, false, "time"],
  ["poisoned", { poison: { turn: 0, count: 0 } }, false, "poison"],
])("shows its state: %s", (_, fields, priority, icon) => {
  stage();
  expect(Object.assign(begin(), fields).getStatus(priority)).toBe(icon);
});

test("water keeps a clear head", () => {
  const { told } = stage();
  const wet = begin({}, ["...", ".~.", "..."]);
  told.length = 0;
  expect([wet.strikeConfused(), wet.strikeHallucinate(), wet.strikeBlind()]).toEqual([0, 0, 0]);
  expect(counters(told)).toEqual([]);
  const dry = begin();
  dry.strikeConfused(12);
  expect(dry.confused).toBe(6);
});

test("gear that sharpens the eye shows at once what it uncovers, and only that", () => {
  const { told } = stage();
  const hero = begin();
  const { map } = hero;
  const lurker = put(new Beast("wolf", map), map, 0, 0);
  lurker.hidden = 1;
  put(new Beast("goat", map), map, 2, 2);
  const tile = map.getTile(new Pos(2, 0))!;
  tile.trap = new Trap("spike_trap", tile);
  told.length = 0;
  const [glass] = give(hero, "rod");
  const shown = () =>
    told.filter(({ name }) => name === "soulMovement" || name === "trapMovement").map(({ args }) => args[1]);
  expect(shown()).toEqual([]);
  const before = hero.trackAppears();
  alter(hero, { observant: 1 });
  hero.enactAppears(before);
  expect(shown()).toEqual([lurker, tile.trap]);
  expect(glass.compass).toBeNull();
});

test("a selkie changes with the shore", () => {
  stage();
  const hero = begin({ sealForm: true }, ["...", ".~.", "..."]);
  expect(hero.animalForm).toBe(1);
  put(hero, hero.map, 0, 0);
  expect(hero.animalForm).toBe(0);
});
