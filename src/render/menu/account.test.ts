import { afterEach, expect, test } from "vitest";
import type { Roster } from "../../events";
import { getMedalLevel, readAccount, storage } from "./account";

const keys = ["jwtToken", "userProfile", "userHero", "tutorialItem", "tutorialLevel"] as const;
afterEach(() => {
  for (const key of keys) storage.remove(key);
});

const levels = (picks: [Roster, string][]) => {
  const { profile } = readAccount();
  return picks.map(([roster, pick]) => getMedalLevel(profile, roster, pick));
};

test("a hero's medal level is its number of medals, and that of a beast or item is the level of its best medal", () => {
  storage.set("jwtToken", "token");
  const medals = {
    hero: { human: { xp: 3 }, elf: { bronze: 1, gold: 2 }, orc: { silver: "soon" } },
    beasts: { rat: { silver: 1 } },
  };
  storage.set("userProfile", JSON.stringify({ medals }));
  const picks: [Roster, string][] = [
    ["hero", "human"],
    ["hero", "elf"],
    ["hero", "orc"],
    ["hero", "dwarf"],
    ["beast", "rat"],
    ["item", "rope"],
  ];
  expect(levels(picks)).toEqual([1, 2, 0, 0, 2, 0]);
});

test("a signed-out player has no records, and only the medals that the first game on this device has won", () => {
  storage.set("userHero", JSON.stringify({ heroes: { all: { plays: 9 } } }));
  storage.set("tutorialItem", "rope");
  const picks: [Roster, string][] = [
    ["hero", "human"],
    ["hero", "dwarf"],
    ["hero", "orc"],
    ["item", "rope"],
    ["beast", "rat"],
  ];
  expect([readAccount().heroes, levels(picks)]).toEqual([undefined, [1, 1, 0, 2, 0]]);
  storage.set("jwtToken", "token");
  expect(readAccount().heroes).toEqual({ all: { plays: 9 } });
  storage.set("userHero", "{broken");
  expect(readAccount().heroes).toBeUndefined();
});
