import { expect, test } from "vitest";
import { type CreatureName, creatures } from "../../data/creatures";
import { type ItemName, type ItemRow, stuff } from "../../data/stuff";
import { keys } from "../../logic/core/helpers";
import { getBeastRankDesc, getItemRankDesc } from "./ranks";

const find = (wanted: (row: ItemRow) => boolean) =>
  keys(stuff).find((type) => wanted(stuff[type])) as ItemName;

test("an item's description names its rank, its origin and its category", () => {
  const cases = [
    [find(({ category }) => category === "scroll"), /^[a-z]+( game)? scroll$/],
    [find(({ fwItem, category }) => !!fwItem && category === "misc"), /natural item$/],
    [
      find(({ loot, fwItem, category }) => `${loot}` === "human" && !fwItem && category === "armour"),
      /man-made armor$/,
    ],
    [find(({ level = 0 }) => level > 11), /^legendary /],
  ] as const;
  for (const [type, words] of cases) expect(getItemRankDesc(type), type).toMatch(words);
});

test("a creature's description names its rank, and whether it is a beast or a human", () => {
  const human = keys(creatures).find(
    (type) => creatures[type].human && !creatures[type].level,
  ) as CreatureName;
  expect(getBeastRankDesc("wolf")).toMatch(/ game beast$/);
  expect(getBeastRankDesc(human)).toBe("special human");
});
