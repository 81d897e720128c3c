import { expect, test } from "vitest";
import { beastTraits, heroTraits } from "../core/traits";
import { Soul } from "../soul/soul";
import { alter } from "../testing/fixture";
import { watch } from "../testing/watch";
import { itemTraits } from "./traits";

test.each([
  ["no traits for the human", "human", true, []],
  [
    "the five traits of the barbarian",
    "barbarian",
    false,
    ["dual wield", "frenzy", "berserk", "hearty eater", "weak magic"],
  ],
])("`heroTraits` returns %s", (_, heroClass, full, traits) => {
  expect(heroTraits(heroClass, full)).toEqual(traits);
});

test("the full list of traits of a hard hero class begins with its difficulty", () => {
  const [first, ...rest] = heroTraits("witch", true);
  expect(first).toMatch(/^(very )?hard$/);
  expect(rest).toEqual(heroTraits("witch"));
  expect(rest.filter((trait) => trait === "ugly")).toHaveLength(2);
});

test("the traits of a beast don't include those that it has lost", () => {
  const { map } = watch();
  const snake = new Soul("snake", map);
  expect(beastTraits("snake")).toContain("venom");
  expect(beastTraits("snake", ["tame"], snake)).toEqual(["tame", ...beastTraits("snake")]);
  alter(snake, { venomous: 0 });
  expect(beastTraits("snake", null, snake)).not.toContain("venom");
});

test.each([
  ["fish is aquatic, but not amphibious", "fish", ["aquatic"], ["amphibious", "hates water", "poor climber"]],
  ["frog is amphibious, but not aquatic", "frog", ["amphibious"], ["aquatic"]],
])("according to its traits, a %s", (_, type, has, lacks) => {
  const traits = beastTraits(type);
  expect(traits).toEqual(expect.arrayContaining(has));
  for (const trait of lacks) expect(traits).not.toContain(trait);
});

test("the traits of an item begin with its category and end with its rank", () => {
  watch();
  expect(itemTraits("coin1")[0]).toBe("coin");
  expect(itemTraits("clover")).toEqual(["active", "edible", "vegan", "beg", "mid game"]);
});
