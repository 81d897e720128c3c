import { expect, test } from "vitest";
import { aquaticSoul, mainDigs, maxHide, terrainDeadlyFor } from "./habits";

test("the creature table decides where a creature lives, how well it hides and which terrain kills it", () => {
  expect([aquaticSoul("fish"), aquaticSoul("fish", true)]).toEqual([true, true]);
  expect([aquaticSoul("frog"), aquaticSoul("frog", true)]).toEqual([true, false]);
  expect([aquaticSoul("goat"), aquaticSoul("npc")]).toEqual([false, undefined]);
  expect([mainDigs("frog"), maxHide("squirrel"), maxHide("cactus")]).toEqual(["swamp", 50, undefined]);
  // Creatures that live only in water die on any other terrain, even if their table row doesn't list it.
  const deadly = (["floor", "water"] as const).map((terrain) => terrainDeadlyFor(terrain, "fish"));
  expect([...deadly, terrainDeadlyFor("desert", "leech")]).toEqual([true, false, true]);
});
