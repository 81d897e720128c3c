import { beforeEach, expect, test } from "vitest";
import type { SoulStats } from "../../data/stats";
import { stuff } from "../../data/stuff";
import { globals } from "../../globals";
import { Item } from "../item/item";
import type { Habitat } from "../map/habitat";
import { plot, prng, setRun } from "../run";
import type { Hero } from "../soul/hero";
import { stage, standIn } from "../testing/stage";
import type { Tile } from "../world/tile";
import { Plot } from "./plot";

let stats: SoulStats;
let unarmed: boolean;
let level: number;

/** Starts a game in which chests offer each of their candidates in turn. */
beforeEach(() => {
  stats = {};
  unarmed = false;
  level = 6;
  globals.global_playmode = 3;
  const numbers = Array.from({ length: 97 }, (_, i) => (i * 31) % 97).map((n) => n / 97);
  const player: Partial<Hero> = {
    map: standIn<Habitat>({ type: "map_farwander", gizmos: standIn() }),
    stat: (key) => stats[key],
    hasItem: () => undefined,
    freeSpace: () => true,
    needWeapon: () => unarmed,
  };
  stage({ numbers, player });
  setRun({ plot: new Plot("human") });
  plot.level = () => level;
});

function open(type = "grass", item: Item | null = null): Item | undefined {
  return plot.chest({ type, getItem: () => item } as Tile);
}

const haul = (type?: string) => Array.from({ length: 300 }, () => open(type)).filter((item) => !!item);

test("chests give a human only items that suit humans and the current level, and never the same type twice in a row", () => {
  const items = haul();
  for (const item of items) {
    if (item.type.startsWith("coin") || item.stat("diamond")) continue;
    const row = stuff[item.type];
    expect(row.loot).toContain("human");
    expect(row.level ?? 6).toBeLessThanOrEqual(6);
    expect(row.level ?? 6).toBeGreaterThanOrEqual(2);
  }
  items.forEach((item, i) => {
    const { category } = stuff[item.type];
    if (i && category !== "misc" && category !== "scroll") expect(item.type).not.toBe(items[i - 1].type);
  });
});

test("a hero without a weapon finds only weapons in chests, or nothing if this hero can't carry weapons", () => {
  unarmed = true;
  for (const item of haul()) expect(item.stat("category")).toBe("weapon");
  // If the hero can't carry weapons, the chest is empty, but one random number is used all the same.
  stats.noPickupCategories = { weapon: 1 };
  plot.chestFilter = true;
  const draws = prng.useCount;
  expect(open()).toBeUndefined();
  expect(prng.useCount).toBe(draws + 1);
});

test("a hero who dislikes armour finds it in only one chest", () => {
  stats.dislikeCategories = { armour: 1 };
  const categories = haul().map((item) => item.stat("category"));
  expect(categories.filter((category) => category === "armour")).toHaveLength(1);
});

test("a chest gives nothing if another item lies on its square, and a jester's chest uses an extra random number", () => {
  expect(open("grass", new Item("bread", null as never))).toBeUndefined();
  stats.jester = true;
  const before = prng.useCount;
  open();
  expect(prng.useCount - before).toBeGreaterThanOrEqual(2);
});
