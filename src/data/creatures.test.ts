import { describe, expect, it } from "vitest";
import "./frozen";
import { type CreatureRow, creatures } from "./creatures";
import { npcs } from "./npcs";
import { trapdata } from "./trapdata";

const rows = Object.entries(creatures);
const types = (holds: (row: CreatureRow) => unknown) => rows.filter(([, row]) => holds(row)).map(([t]) => t);

describe("the creature table", () => {
  it("refers only to creatures and traps that exist", () => {
    const strays = rows.flatMap(([type, row]) => [
      ...Object.keys({ ...row.fear, ...row.hate, ...row.noHit, ...row.immune?.soul })
        .filter((name) => !(name in creatures))
        .map((name) => `${type}: ${name}`),
      ...Object.keys({ ...row.immune?.trap })
        .filter((name) => !(name in trapdata))
        .map((name) => `${type}: ${name}`),
    ]);
    expect(strays).toEqual([]);
    const young = rows.flatMap(([, { spawn }]) => (spawn?.what === "beast" ? [String(spawn.type)] : []));
    expect(young.filter((type) => !(type in creatures))).toEqual([]);
    const traps = rows.flatMap(([, { spawn }]) => (spawn?.what === "trap" ? [String(spawn.type)] : []));
    expect(traps.filter((type) => !(type in trapdata))).toEqual([]);
  });

  it("can't be changed by a test that imports `frozen.ts`", () => {
    expect(() => Object.assign(creatures.rabbit.fear ?? {}, { cow: 1 })).toThrow(TypeError);
    expect(() => Object.assign(npcs.npc, { name: "Bob" })).toThrow(TypeError);
  });

  it("has a description and advice for each creature, all different, and none too short or too long", () => {
    const lengths = (key: "textDesc" | "strategy", low: number, high: number) =>
      types((row) => !(Number(row[key]?.length) >= low && Number(row[key]?.length) <= high));
    expect(lengths("textDesc", 11, 66)).toEqual([]);
    expect(lengths("strategy", 55, 95)).toEqual([]);
    expect(new Set(rows.flatMap(([, row]) => [row.textDesc, row.strategy])).size).toBe(rows.length * 2);
  });

  it("has all values that spawning, hiding places, the gem quest, the compass and the sprites depend on", () => {
    // Groups of creatures spawn on the terrain that suits them, so they need `terrain`.
    expect(types((row) => row.multispawn && !row.terrain)).toEqual([]);
    // The random choice of a hidden creature must leave out hiding places. Otherwise, one could end up inside another.
    expect(types((row) => row.hidingPlace && row.level && !row.special)).toEqual([]);
    // The quest for gems can start at level 3 and needs a hostile human at the end, so one must exist at that level.
    const prospectors = types((row) => row.human && row.aggressive && !row.special && Number(row.level) <= 3);
    expect(prospectors).not.toEqual([]);
    // The compass marks huge creatures that spawn on new ground. It mustn't mark every tree, so no object may be
    // huge.
    expect(types((row) => row.inert && Number(row.size) > 2)).toEqual([]);
    // The sprites of creatures have no spaces in their names.
    expect(rows.filter(([type, row]) => type.includes(" ") && !row.image)).toEqual([]);
  });
});
