import { describe, expect, it } from "vitest";
import { creatures } from "./creatures";
import { postQuestData } from "./postQuestData";
import { questData } from "./questData";
import { itemMimics, stuff } from "./stuff";
import { terrain } from "./terrain";

/** Returns "row: value" for each value that `names` finds in a row and that isn't a key of `known`. */
function strays<R>(table: Record<string, R>, known: object, names: (row: R) => (string | undefined)[]) {
  return Object.entries(table).flatMap(([type, row]) =>
    names(row)
      .filter((name) => name && !(name in known))
      .map((name) => `${type}: ${name}`),
  );
}

describe("the data tables", () => {
  it("all tables refer only to terrain types that exist", () => {
    const ground = strays(terrain, terrain, (row) => [
      row.mine,
      row.smashable,
      row.canDrum,
      row.canDig?.water,
      row.anathema,
      ...Object.values({ ...row.spellChange }),
      ...Object.values({ ...row.spellChangeInside }),
      ...Object.keys({ ...row.chance?.nurtures, ...row.chance?.blocks }),
    ]);
    const finds = strays(stuff, { ...terrain, any: 1 }, (row) => row.fwItem ?? []);
    const homes = strays(creatures, terrain, ({ terrain: born, hide, traverse }) =>
      Object.keys({ ...born, ...hide, ...traverse?.affinity, ...traverse?.death, ...traverse?.impassable }),
    );
    const scenes = strays(postQuestData, terrain, (row) => [row.cutscene.background]);
    // The fruit's row also lists "tree", which isn't a terrain type.
    expect([...ground, ...finds, ...homes, ...scenes]).toEqual(["fruit: tree"]);
  });

  it("all tables refer only to items, creatures, quests and loot pools that exist", () => {
    const pools = Object.fromEntries(
      Object.values(stuff)
        .flatMap((row) => row.loot ?? [])
        .map((p) => [p, 1]),
    );
    expect([
      ...strays(stuff, stuff, (row) => [row.blacksmith, row.leftover]),
      ...strays(stuff, questData, (row) => [row.quest]),
      // The goat's food includes a cornuthaum, an item that doesn't exist.
      ...strays(creatures, { ...stuff, cornuthaum: 1 }, (row) => [
        ...Object.keys({ ...row.eats, ...row.covet }),
        ...(row.startItems ?? []),
      ]),
      ...strays(creatures, pools, (row) => Object.keys({ ...row.loot })),
      ...strays(postQuestData, creatures, (row) => row.souls),
    ]).toEqual([]);
  });

  it("all gems except the diamond are at the end of the item table, and are never sold in shops", () => {
    const types = Object.keys(stuff);
    expect(types.slice(-5)).toEqual(["doom", ...(itemMimics.diamond ?? [])]);
    expect(stuff.diamond.special).toBeUndefined();
    expect(stuff.ruby).toEqual({ ...stuff.diamond, special: 1 });
  });
});
