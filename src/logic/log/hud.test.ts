import { describe, expect, test } from "vitest";
import type { HeroName } from "../../data/herosub";
import type { StatOverrides } from "../../data/stats";
import type { ItemName } from "../../data/stuff";
import { Item } from "../item/item";
import { alter, give } from "../testing/fixture";
import { watch } from "../testing/watch";

interface Hands {
  subtype?: HeroName;
  stats?: StatOverrides;
  held?: readonly ItemName[];
  coins?: number;
  floor?: ItemName;
  unpaid?: boolean;
}

function hands({ subtype = "human", stats = {}, held = [], coins = 0, floor, unpaid }: Hands) {
  const watched = watch();
  const { hero, map } = watched;
  hero.subtype = subtype;
  alter(hero, stats);
  give(hero, ...held);
  hero.coins = coins;
  hero.tile.item = floor ? new Item(floor, map) : null;
  if (unpaid) map.isUnpurchasedTile = () => true;
  return watched;
}

const empty = ["misc_slot", "weapon_slot", "armour_slot", "accessory_slot", "scroll_slot", "coin_slot"];
const take = "take_action";

/** Each case has a title, the hero's items, the slots that aren't empty, the green lights and the cyan lights. */
const cases: [string, Hands, Record<number, string | null>, object, object][] = [
  ["empty slots", {}, {}, {}, {}],
  ["the barbarian's second slot", { subtype: "barbarian" }, { 2: "generic_slot" }, {}, {}],
  ["the fairy's slots", { subtype: "fairy" }, { 2: "scroll_slot", 3: "scroll_slot" }, {}, {}],
  [
    "no slot for a category that the hero can't pick up",
    { stats: { noPickupCategories: { weapon: 1 } } },
    { 1: null },
    {},
    {},
  ],
  ["many coins", { coins: 5 }, { 5: "coin3" }, {}, {}],
  ["food in hand", { held: ["bread"] }, { 0: "bread" }, {}, { misc: 3 }],
  [
    "food in hand and other food on the ground",
    { held: ["bread"], floor: "meat" },
    { 0: "bread" },
    { misc: 1 },
    {},
  ],
  ["food on the ground", { floor: "bread" }, { 0: take }, {}, {}],
  ["food for sale", { floor: "bread", unpaid: true }, {}, {}, {}],
  [
    "two weapons",
    { stats: { offhand: true }, held: ["dagger", "axe"] },
    { 1: "dagger", 2: "axe" },
    {},
    { weapon: 3, armour: 3 },
  ],
  [
    "room for a second weapon",
    { stats: { offhand: true }, held: ["dagger"], floor: "axe" },
    { 1: "dagger", 2: take },
    { weapon: 1 },
    {},
  ],
  [
    "room for a second tool",
    { stats: { mechanic: true }, held: ["lantern"], floor: "ring" },
    { 2: take, 3: "lantern" },
    { accessory: 1 },
    {},
  ],
];

test.each(cases)("the inventory shows %s", (_name, state, slots, highlights, backlights) => {
  const view = hands(state).log.getInventory();
  expect(view).toEqual({ items: Object.assign([...empty], slots), highlights, backlights });
});

test.each([
  ["human", {}, "dagger", "leather", false],
  ["barbarian", {}, "dagger", "leather", true],
  ["human", {}, "dagger", "ring", false],
  ["human", { limitGear: true }, "dagger", "ring", true],
  ["human", {}, "dagger", "axe", true],
] as const)("a %s with %o can exchange its %s for the %s: %s", (subtype, stats, held, floor, offered) => {
  const { log, hero } = hands({ subtype, stats, held: [held], floor });
  const pickup = log.getPickup(hero.getItem("weapon"));
  expect(pickup).toEqual(offered ? { icon: expect.any(String) } : null);
});

test("the pick-up icon marks items that can't be taken, and is missing for coins if the hero has some", () => {
  expect(hands({ floor: "chest" }).log.getPickup()).toMatchObject({ nopickup: true, back: "grey_ring" });
  expect(hands({ floor: "coin1" }).log.getPickup()).toMatchObject({ icon: "coin1" });
  expect(hands({ floor: "coin1", coins: 1 }).log.getPickup()).toBeNull();
});

test("picking up an item drops the held one of the same category", () => {
  expect(hands({ held: ["dagger"], floor: "axe" }).log.getDrop()).toEqual({
    icon: "dagger",
    category: "weapon",
  });
  expect(hands({ floor: "axe" }).log.getDrop()).toBeNull();
});

describe("the action menu", () => {
  test("always has an icon", () => {
    const { log } = hands({ stats: { restless: true } });
    expect(log.getActions()).toEqual([]);
    expect(log.getActionIcons()).toEqual(["use_action"]);
  });

  test("offers to rest, to open the chest on the hero's square and to eat", () => {
    const { log } = hands({ held: ["bread"], floor: "chest" });
    expect(log.getActions().map(({ action, icon }) => [action, icon])).toEqual([
      ["rest", "zzz"],
      ["exit", expect.stringContaining("chest")],
      ["use", "bread"],
    ]);
  });

  test.each([
    ["bread", { held: ["bread"] }, ["use eat_action", "drop drop_action"]],
    ["dagger", { held: ["dagger"] }, ["reject reject_action", "drop drop_action"]],
    [
      "axe",
      { stats: { offhand: true }, held: ["dagger", "axe"] },
      ["swap axe", "cancel dagger", "drop drop_action"],
    ],
    ["coin", { coins: 2 }, ["drop drop_action"]],
    ["bread", {}, undefined],
  ] as const)("has the right entries for the item %s and a hero with %o", (target, state, entries) => {
    const actions = hands(state).log.getItemActions(target);
    expect(actions?.map(({ action, icon }) => `${action} ${icon}`)).toEqual(entries);
  });
});

test.each([
  [1, 5, 0.5],
  [2, 25, 0.5],
  [2, 55, 1.5],
  [3, 99, 1],
])("the level meter at level %i with %i experience is at %d", (level, xp, part) => {
  const plot = { level: () => level, getXp: () => xp, getLevelProgression: () => [10, 40] };
  expect(watch({ plot }).log.levelCompletion()).toBe(part);
});
