import { expect, test } from "vitest";
import { Hero } from "../logic/soul/hero";
import { heroOrder, leaders, recordHolder } from "./leaders";

test("`heroOrder` contains every hero class", () => {
  expect(heroOrder).toEqual([...Hero.heroList, "human", "selkie"]);
});

test("the heroes with the highest value of a statistic come first, and those with equal values follow `heroOrder`", () => {
  const heroes = {
    human: { plays: 3 },
    selkie: { plays: 5, wins: 1 },
    elf: { plays: 3 },
    dwarf: { plays: 3 },
  };
  expect(leaders(heroes, "plays")).toEqual(["selkie", "dwarf", "elf", "human"]);
  expect(leaders(heroes, "wins")).toEqual(["selkie", "assassin", "barbarian", "centaur"]);
});

test("if several heroes share a record, the last of them in `heroOrder` counts as its holder", () => {
  const elf = { score_high: 9, kills_high: 2 };
  const heroes = { all: { score_high: 9, kills_high: 4 }, elf, human: { score_high: 9 }, dwarf: elf };
  expect(["score_high", "kills_high"].map((field) => recordHolder(heroes, field))).toEqual([
    "human",
    undefined,
  ]);
  // Neither the account nor any hero has a winning time yet. All of them count as equal, so the last hero is
  // returned.
  expect(recordHolder(heroes, "time_win_low")).toBe("human");
  expect(recordHolder({}, "time_win_low")).toBeUndefined();
});
