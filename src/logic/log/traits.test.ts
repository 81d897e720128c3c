import { expect, test } from "vitest";
import { beastTraits, heroTraits } from "../core/traits";
import { Soul } from "../soul/soul";
import { alter } from "../testing/fixture";
import { watch } from "../testing/watch";
import { itemTraits } from "./traits";

test.each([
  ["human", true, []],
  ["barbarian", false, ["dual wield", "frenzy", "berserk", "hearty eater", "weak magic"]],
])("heroTraits lists the traits of the %s", (heroClass, full, traits) => {
  expect(heroTraits(heroClass, full)).toEqual(traits);
});

test("the full traits of a hard hero class begin with its difficulty", () => {
  const [first, ...rest] = heroTraits("witch", true);
  expect(first).toMatch(/^(very )?hard$/);
  expect(rest).toEqual(heroTraits("witch"));
  expect(rest.filter((trait) => trait === "ugly")).toHaveLength(2);
});

test("beastTraits leaves out traits that a beast has lost", () => {
  const { map } = watch();
  const snake = new Soul("snake", map);
  expect(beastTraits("snake")).toContain("venom");
  expect(beastTraits("snake", ["tame"], snake)).toEqual(["tame", ...beastTraits("snake")]);
  alter(snake, { venomous: 0 });
  expect(beastTraits("snake", null, snake)).not.toContain("venom");
});

test.each([
  ["fish", ["aquatic"], ["amphibious", "hates water", "poor climber"]],
  ["frog", ["amphibious"], ["aquatic"]],
])("the terrain traits of the %s fit its table row", (type, has, lacks) => {
  const traits = beastTraits(type);
  expect(traits).toEqual(expect.arrayContaining(has));
  for (const trait of lacks) expect(traits).not.toContain(trait);
});

test("itemTraits begins with the category and ends with the rank", () => {
  watch();
  expect(itemTraits("coin1")[0]).toBe("coin");
  expect(itemTraits("clover")).toEqual(["active", "edible", "vegan", "beg", "mid game"]);
});
