import { describe, expect, test } from "vitest";
import type { StatOverrides } from "../../../data/stats";
import type { Sin } from "../../../data/texts/sinData";
import { alter, enter, give, ground, put } from "../../testing/fixture";
import { type Cast, stage } from "../../testing/stage";
import type { Hero } from "../hero";

function begin(stats: StatOverrides = {}, cast: Cast = {}): Hero {
  stage(cast);
  return enter(ground(["..", ".."]), stats);
}

describe("animal forms", () => {
  test("the bear gives up the druid's ways and gets back what the class had", () => {
    const hero = begin();
    hero.toAnimal("druid");
    const before = { ...hero.statOverride };
    hero.changeForm();
    expect([hero.stat("charming"), hero.stat("pierce"), hero.getImageInternal()]).toEqual([false, 1, "bear"]);
    hero.humanForm();
    for (const stat of ["charming", "peaceful", "spartan", "rider"] as const) {
      expect(hero.stat(stat)).toBe(before[stat]);
    }
    expect(hero.stat("pierce")).toBeUndefined();
    expect(hero.stat("traverse")).toEqual({ impassable: { mountain: 1 } });
  });

  test("leaving one picks up what lies below", () => {
    const hero = begin({ bearForm: true, noPickupCategories: { weapon: 1 } });
    hero.animalForm = 3;
    const [dagger] = give(hero, "dagger");
    hero.drop(dagger);
    hero.humanForm();
    expect(hero.getItem("weapon")).toBe(dagger);
  });

  test("hearts above the new most stay", () => {
    const hero = begin({ batForm: true });
    hero.hp = 5;
    hero.changeForm();
    expect([hero.stat("hpMax"), hero.hp]).toEqual([2, 5]);
  });

  test("the werewolf can't leave its own", () => {
    const hero = begin({ lycanthropy: true });
    hero.animalTransform(1, "wolf", "werewolf");
    hero.humanForm();
    expect([hero.animalForm, hero.animalLock()]).toEqual([1, false]);
  });
});

describe("the cauldron", () => {
  const held = (hero: Hero) => hero.allItemsList();

  test("keeps the first thing, and gives it back to empty hands", () => {
    const hero = begin({ cauldron: true });
    give(hero, "fruit");
    expect([hero.cauldron(), held(hero), hero.canCauldron()?.type]).toEqual([2, [], "fruit"]);
    expect([hero.cauldron(), held(hero), hero.cauldronItem]).toEqual([2, ["fruit"], null]);
  });

  test("keeps a burning bomb from going off, until it is taken out", () => {
    const hero = begin({ hpMax: 9 });
    hero.hp = 9;
    const [bomb] = give(hero, "bomb");
    bomb.igniteBomb(hero.pos, hero.map);
    const hearts = () => {
      for (let turn = 0; turn < 4; turn++) hero.map.gizmos.tick();
      return hero.hp;
    };
    hero.cauldron();
    expect(hearts()).toBe(9);
    const cave = ground(["..", ".."], "map_cave");
    put(hero, cave);
    hero.cauldron();
    expect([hearts(), hero.getItem("misc")]).toEqual([7, null]);
  });

  test("is no use without anything", () => {
    expect(begin().cauldron()).toBe(0);
  });

  test("loses the first of two like things", () => {
    const hero = begin();
    for (let i = 0; i < 2; i++) {
      give(hero, "fruit");
      expect(hero.cauldron()).toBe(2);
    }
    expect([held(hero), hero.cauldronItem]).toEqual([["fruit"], null]);
  });

  // Both items and the plot have the same level, which is also the level of the mixture.
  test.each([
    ["its own level", 3, 1, "scroll of fire"],
    ["the next below", 3, 0, "scroll of confuse"],
    ["the next above", 3, 2, "scroll of time"],
    ["below where its own has none", 10, 1, "scroll of death"],
    ["nothing above the highest", 10, 2, "scroll of heal"],
  ])("makes a scroll: %s", (_, level, luck, scroll) => {
    const hero = begin({}, { numbers: [0], plot: { level: () => level, grabBag: () => luck } });
    for (const type of ["fruit", "meat"] as const) {
      const [item] = give(hero, type);
      item.getDefaultLevel = () => level;
      hero.cauldron();
    }
    expect(held(hero)).toEqual([scroll]);
  });
});

describe("sin", () => {
  // Every random number is 0.5, so a sin with a chance of one in three isn't committed.
  test.each([
    ["a hero who is not blessed", false, "steal", [], 0],
    ["a sure sin", true, "steal", ["steal"], 1],
    ["an unlikely one", true, "mount", [], 1],
    ["one without a chance of its own", true, "gamble", ["gamble"], 1],
    ["one committed before", true, "store", ["store"], 0],
  ])("%s", (_, blessed, sin, sins, draws) => {
    const { prng } = stage({ numbers: [0.5] });
    const hero = enter(ground(["."]), { blessed: blessed || undefined });
    if (sin === "store") hero.sins.store = 1;
    const before = prng.useCount;
    hero.commitSin(sin as Sin);
    expect([Object.keys(hero.sins), prng.useCount - before]).toEqual([sins, draws]);
  });

  test.each<[number, boolean, 0 | 1, number | false]>([
    [0, true, 0, 2],
    [2, false, 0, 1],
    [2, true, 1, 1],
    [3, true, 0, false],
  ])("after %d sins, with a blessing %s, spent %d: prayers %s", (count, blessing, prayer, prayers) => {
    const hero = begin({ blessed: true, blessing: blessing ? 1 : 0 });
    for (let sin = 0; sin < count; sin++) hero.sins[sin] = 1;
    hero.prayer = prayer;
    expect(hero.canPray()).toBe(prayers);
  });
});

test("pages of a spellbook and hands with weapons turn round", () => {
  const hero = begin({ spellbook: true, offhand: true });
  give(hero, "scroll of heal", "scroll of fire", "scroll of ice", "dagger", "axe");
  const pages = Array.from({ length: 3 }, () => hero.spellbook() && hero.getItem("scroll")?.type);
  expect(pages).toEqual(["scroll of fire", "scroll of heal", "scroll of ice"]);
  expect([hero.switchOffhand(), hero.getItem("weapon")?.type]).toEqual([1, "axe"]);
  alter(hero, { offhand: 0 });
  hero.stacks = {};
  expect([hero.switchOffhand(), hero.spellbook()]).toEqual([0, 0]);
});
