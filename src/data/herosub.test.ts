/*
 * Checks the hero table against the creature and item tables, mostly in places where plain string
 * keys would let a misspelt name compile. The first and last tests cover only `classes`, the rows
 * without `special`; the two between them go through animal forms as well. The last test simulates
 * a new player's progress by repeating passes over the unlock conditions until nothing more opens.
 */
import { describe, expect, it } from "vitest";
import { creatures } from "./creatures";
import { type HeroUnlock, herosub } from "./herosub";
import { stuff } from "./stuff";

const classes = Object.keys(herosub).filter((type) => !herosub[type].special);

describe("the table of hero classes", () => {
  it("every hero class has all texts for the menus, and starts with items and steeds that exist", () => {
    expect(classes).toHaveLength(35);
    for (const type of classes) {
      const { name, desc, bio, difficulty, medalLevels, unlock, startItems = [], startSteed } = herosub[type];
      expect(name && desc?.[0] && bio && difficulty && medalLevels && unlock, type).toBeTruthy();
      // The array makes the whole name one key, whereas a plain string would be parsed as a path.
      for (const item of startItems) expect(stuff, type).toHaveProperty([item]);
      if (startSteed) expect(creatures, type).toHaveProperty([startSteed]);
    }
  });

  it("hero classes refer only to items, item fields and item categories that exist", () => {
    const fields = new Set(Object.values(stuff).flatMap((row) => Object.keys(row)));
    const categories = new Set<string>(Object.values(stuff).map((row) => row.category));
    for (const [type, row] of Object.entries(herosub)) {
      for (const item in row.eats) expect(stuff, type).toHaveProperty([item]);
      for (const field in { ...row.noPickupStats, ...row.dislikeStats })
        expect(fields, type).toContain(field);
      for (const category in { ...row.noPickupCategories, ...row.dislikeCategories })
        expect(categories, type).toContain(category);
    }
  });

  it("the stats that affect the inventory come before the starting items in each row", () => {
    for (const row of Object.values(herosub)) {
      const keys = Object.keys(row);
      if (!row.startItems) continue;
      // A stat that the row lacks has index -1, so it passes.
      for (const stack of ["offhand", "caster", "mechanic", "spellbook", "cauldron", "sack", "limitGear"])
        expect(keys.indexOf(stack)).toBeLessThan(keys.indexOf("startItems"));
    }
  });

  it("a new player can unlock all hero classes, one after another", () => {
    const beasts = Object.values(creatures).filter((row) => !row.special && !row.inert);
    const items = Object.values(stuff).filter((row) => row.level && !row.noAward && !row.noPickup);
    const humans = Object.values(creatures).some((row) => row.human);
    const waterPets = beasts.some((row) => row.traverse?.affinity?.water && row.eats);
    // `open` is the number of classes unlocked before the current pass. A medal condition can't
    // ask for more medals than there are heroes, beasts or items to earn them with: 5 hero medals
    // need 5 open classes. Other conditions only need a positive count.
    const reachable = ({ area, type, special, count = 0 }: HeroUnlock, open: number) => {
      if (area === "none") return true;
      if (special === "human" && !humans) return false;
      if (special === "aquatic" && !waterPets) return false;
      if (type !== "medal") return count > 0;
      return count > 0 && count <= { hero: open, beast: beasts.length, item: items.length }[area];
    };

    const open = new Set<string>();
    // Starting at -1 forces a first pass while the set is still empty. If that pass opens 4
    // classes, 0 < 4 starts another with `before` at 4. The set only grows, so the loop ends after
    // a pass that adds nothing.
    for (let before = -1; before < open.size; ) {
      before = open.size;
      for (const type of classes) {
        const { unlock } = herosub[type];
        if (unlock && reachable(unlock, before)) open.add(type);
      }
    }
    // Comparing lists instead of counts makes a failure name the classes that stay locked.
    expect(classes.filter((type) => !open.has(type))).toEqual([]);
  });
});
