import { describe, expect, test } from "vitest";
import type { CreatureName } from "../../../data/creatures";
import type { StatOverrides } from "../../../data/stats";
import { Item } from "../../item/item";
import type { Habitat } from "../../map/habitat";
import { prng } from "../../run";
import { alter, enter, give, ground, put } from "../../testing/fixture";
import { stage } from "../../testing/stage";
import { Beast } from "../beast";
import type { Hero } from "../hero";
import type { Soul } from "../soul";

let map: Habitat;
let hero: Hero;
let born: Soul[];

function begin(rows = ["...", "...", "..."], numbers = [0]): void {
  stage({ numbers, plot: { getActiveQuest: () => undefined, baseRandomBeasts: () => [] } });
  map = ground(rows);
  hero = enter(map, {}, 0, 1);
  born = [];
  map.spawnSoul = (pos, soul) => {
    born.push(put(soul, map, pos.x, pos.y));
  };
  prng.ledger = [];
}

const at = (type: CreatureName, stats: StatOverrides = {}, x = 1, y = 1) =>
  alter(put(new Beast(type, map), map, x, y), stats);

describe("offspring", () => {
  test("offspring appears in a fixed pattern next to the hero, up to a limit, and can't have offspring itself", () => {
    begin(["....", "....", "...."]);
    const wasp = at("wasp");
    expect(Array.from({ length: 6 }, () => !!wasp.spawn())).toEqual([false, true, false, true, false, false]);
    expect(born.map((soul) => String(soul.pos))).toEqual(["0,0", "0,2"]);
    const [young] = born as Beast[];
    expect([young.stat("baby"), young.stat("spawn"), young.spawn()]).toEqual([1, null, undefined]);
    expect(young.stat("animateSpawnFrom")).toEqual(wasp.pos);
  });

  test("a beast without room for offspring doesn't advance its schedule", () => {
    begin(["#.#", "#.#", "###"]);
    const wasp = at("wasp", {}, 1, 1);
    wasp.spawn();
    expect(wasp.spawnPattern).toBe(-1);
  });

  test("a chicken lays an egg on its own square after a delay", () => {
    begin(undefined, [0.5]);
    const chicken = at("chicken");
    const laid = () => Array.from({ length: 13 }, () => !!chicken.spawn()).indexOf(true);
    // The first attempt chooses a delay of at least 8 and fewer than 14 attempts.
    expect(laid()).toBe(10);
    expect(chicken.tile.getItem()).toMatchObject({ type: "egg", meaty: "chicken" });
    expect([laid(), chicken.spawnPattern]).toEqual([-1, 0]);
    chicken.tile.deleteItem();
    // After an egg, one attempt passes before the next delay is chosen.
    expect(laid()).toBe(11);
  });

  test("a hidden spider makes a web on a square without a trap", () => {
    begin(["#~#", "~.~", "#~#"]);
    const spider = at("spider");
    expect(spider.spawn()).toBeUndefined();
    spider.hidden = 1;
    expect(spider.spawn()).toBe(true);
    expect([spider.tile.trap?.type, spider.spawn()]).toEqual(["web", undefined]);
  });

  test("a toadstool lets out the creature inside it, but not in the turn in which it went in", () => {
    begin();
    const tree = at("toadstool", {}, 1, 1);
    tree.hidingInside = null;
    expect(tree.spawn()).toBeUndefined();
    const rat = new Beast("rat", map);
    tree.fillHidingPlace(rat);
    expect([tree.spawn(), tree.spawnCount, born]).toEqual([true, 1, []]);
    tree.hidingTime = -1;
    expect([tree.spawn(), born]).toEqual([true, [rat]]);
  });
});

describe("the icon", () => {
  test.each<
    [string, CreatureName, StatOverrides, (beast: Beast) => void, string | undefined, string | undefined]
  >([
    ["a sleeping pig", "pig", {}, (pig) => (pig.sleep = 1), "zzz", "zzz"],
    ["a calm pig", "pig", {}, () => {}, undefined, undefined],
    ["a surprised wolf", "wolf", {}, (wolf) => (wolf.surprise = true), undefined, "aware"],
    ["a cow that was hit", "cow", {}, (cow) => cow.agitate(), "angry", "angry"],
    ["a companion", "pig", { tame: 1 }, () => {}, undefined, "tame"],
    ["a pig that would take food", "pig", {}, () => give(hero, "fruit"), undefined, "apple"],
    ["a wolf at peace", "wolf", { aggressive: 0 }, () => {}, undefined, "happy"],
    ["a pig that fears a wolf", "pig", { fear: { wolf: 1 } }, () => at("wolf", {}, 2, 2), undefined, "sad"],
    ["a cat that sees a rat", "cat", { tame: 1 }, () => at("rat", {}, 2, 2), undefined, "cutlery"],
    ["a farm animal", "pig", { domesticated: 1 }, () => {}, undefined, "happy"],
  ])("the icon above %s is right", (_, type, stats, prepare, urgent, calm) => {
    begin();
    const beast = at(type, stats);
    prepare(beast);
    const draws = prng.useCount;
    const ids = [Item.uniqueID, Beast.uniqueID];
    expect([beast.getStatus(true), beast.getStatus()]).toEqual([urgent, calm]);
    expect([prng.useCount, Item.uniqueID, Beast.uniqueID]).toEqual([draws, ...ids]);
  });
});
