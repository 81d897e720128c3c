/*
 * Checks the finished terrain pictures pixel by pixel. One group loads the recipes of a sprite
 * sheet and looks for empty cells; the others call the drawing functions directly and compare
 * tiles with their joined pieces, coasts with plain ground, and castle stages with each other.
 */
import { describe, expect, it } from "vitest";
import { Raster } from "../kit/raster";
import { drawPlace, loadRecipes, placesOf } from "../kit/sheet";
import { castle } from "./castle";
import { type Side, sides } from "./edges";
import { grass } from "./grass";
import { water } from "./ground";
import { lands, piece, tile } from "./land";

describe("terrain pictures", () => {
  it.each(["formatted_tiles", "padded_transitions", "padded_buildings", "castle_animations", "frozen"])(
    "every cell of the sprite sheet %s has a picture",
    async (sheet) => {
      await loadRecipes(sheet);
      // A place counts as empty if `drawPlace` returns nothing or if all its pixels are 0.
      // Collecting names and states makes a failure say which cells are missing.
      const empty = placesOf(sheet)
        .filter((place) => !drawPlace(place)?.pixels.some((colour) => colour))
        .map(({ cells: [{ name, state }] }) => `${name} ${state}`);
      expect(empty).toEqual([]);
    },
  );

  it("the four pieces of a terrain tile together show the whole tile, whatever terrain surrounds it", () => {
    for (const type of Object.keys(lands)) {
      for (const other of [...Object.keys(lands), "water"]) {
        const whole = tile(type, Object.fromEntries(sides.map((side) => [side, other])));
        const joined = new Raster(32);
        for (const side of sides) joined.draw(piece(type, side, other));
        // Two pieces may differ in their common corner, because neither knows the other's neighbour.
        const wrong = [...joined.pixels.keys()].filter((at) => {
          // Turns a position into its distances from the nearest side edge and the nearest top or
          // bottom edge. Position 37 is column 5, row 1, so the larger distance is 5 and the pixel
          // is ignored as part of a corner.
          const [x, y] = [at % 32, at >> 5].map((part) => Math.min(part, 31 - part));
          return joined.pixels[at] !== whole.pixels[at] && Math.max(x, y) > 8;
        });
        expect(wrong, `${type} beside ${other}`).toEqual([]);
      }
    }
  });

  it("a coast has no gaps, and the land beside it doesn't stick out into the water", () => {
    const joined = (type: string, around: Record<Side, string>) =>
      sides.reduce((whole, side) => whole.draw(piece(type, side, around[side])), new Raster(32));
    const bank = joined("grass", { N: "grass", E: "grass", S: "water", W: "grass" });
    const rock = joined("mountain", { N: "water", E: "grass", S: "water", W: "grass" });
    const sea = water("light", 0);
    for (let x = 0; x < 32; x++) {
      // Counts the pixels in four rows near the southern edge that are neither grass nor water.
      // Each column needs at least two, or the bank has a gap.
      const earth = [26, 27, 28, 29].filter((y) => ![grass(x, y), sea(x, y)].includes(bank.at(x, y)));
      expect(earth.length, `the bank at ${x}`).toBeGreaterThan(1);
      for (const y of [0, 31]) expect(rock.at(x, y), `the water at ${x} ${y}`).not.toBe(grass(x, y));
    }
  });

  it("each construction stage of the castle looks different from the previous stage", () => {
    // Starts at 2 because each stage is compared with the one before it.
    for (let stage = 2; stage <= 50; stage++)
      expect(castle(stage, 0).pixels, `stage ${stage}`).not.toEqual(castle(stage - 1, 0).pixels);
  });
});
