import { describe, expect, it } from "vitest";
import { atlas } from "../../src/assets";
import { ink } from "../kit/palette";
import { drawPlace, loadRecipes, placesOf } from "../kit/sheet";

describe.each(["padded_critters", "animated_critters"])("beasts on the sprite sheet %s", async (sheet) => {
  await loadRecipes(sheet);
  const drawn = placesOf(sheet).map((place) => ({ ...place, raster: drawPlace(place) }));

  it("every cell has a picture, and no outline is cut off at the edge of its cell", () => {
    const wrong = drawn.filter(({ raster }) => {
      const colours = [...(raster?.pixels ?? [])];
      const rim = colours.filter((_colour, at) => [0, 23].includes(at % 24) || at < 24 || at >= 23 * 24);
      return !colours.some((colour) => colour) || rim.some((colour) => colour >>> 24 > 127 && colour !== ink);
    });
    expect(wrong.map(({ cells: [{ name, state }] }) => `${name} ${state}`)).toEqual([]);
  });

  it("every animation has at least two different frames", () => {
    const lists = Object.entries(atlas).flatMap(([name, { states }]) =>
      Object.entries(states).flatMap(([motion, list]) =>
        Array.isArray(list) && drawn.some(({ cells }) => cells.some((cell) => cell.name === name))
          ? [{ name, motion, list }]
          : [],
      ),
    );
    expect(lists).not.toEqual([]);
    for (const { name, motion, list } of lists) {
      const frames = list.map((state) =>
        drawn.find(({ cells }) => cells.some((cell) => cell.name === name && cell.state === state)),
      );
      const looks = new Set(frames.map((frame) => frame?.raster?.pixels.join()));
      expect(looks.size, `${name} ${motion}`).toBeGreaterThan(1);
    }
  });
});
