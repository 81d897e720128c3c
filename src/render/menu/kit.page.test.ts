import { Graphics, type GraphicsPath } from "pixi.js";
import { expect, test, vi } from "vitest";
import { creatures } from "../../data/creatures";
import { herosub } from "../../data/herosub";
import {
  colourSchemes,
  drawMeter,
  getMenuAsset,
  getMenuColours,
  getTextRender,
  getTextTemplate,
  wrapChips,
} from "./kit";

test("the menus use the first colour scheme if the chosen one doesn't exist", () => {
  expect([3, 0, 9, -1, Number.NaN].map((index) => getMenuColours(index)[0])).toEqual([
    0xac3232, 0xcbdbfc, 0xcbdbfc, 0xcbdbfc, 0xcbdbfc,
  ]);
});

/** Returns the relative luminance of a colour, from 0 (black) to 1 (white). */
function luminance(colour: number): number {
  const [red, green, blue] = [16, 8, 0].map((shift) => {
    const part = ((colour >> shift) & 255) / 255;
    return part <= 0.03928 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

test.each(colourSchemes.map((name, index) => [name, index] as const))(
  "the labels of locked menu buttons can be read in the colour scheme %s",
  (_, index) => {
    const [bar, , label] = getMenuColours(index);
    const [dark, light] = [luminance(bar), luminance(label)].sort((one, other) => one - other);
    expect((light + 0.05) / (dark + 0.05)).toBeGreaterThan(2);
  },
);

test("a trait's label that doesn't fit into a row moves to the next row", () => {
  expect(wrapChips([40, 40, 30, 100, 5], 100, 8)).toEqual([
    [0, 0],
    [48, 0],
    [0, 1],
    [0, 2],
    [0, 3],
  ]);
});

test("in the catalogue, heroes, beasts and flying creatures each have their own kind of animation", () => {
  expect(getMenuAsset("hero", "selkie", herosub)).toEqual(["seal"]);
  const [entry, frames, start, time] = getMenuAsset("hero", "fairy", herosub, true);
  expect([entry, frames?.length, frames?.[2], frames?.[17], start, time]).toEqual([
    "hero_fairy",
    32,
    "south_fly1",
    "south_fly_attack3",
    0,
    250,
  ]);
  const [, cat = [], first = 0] = getMenuAsset("beast", "cat", creatures, true);
  expect([cat.slice(0, first).every((frame) => frame === "idle"), cat[first] !== "idle"]).toEqual([
    true,
    true,
  ]);
  expect(getMenuAsset("beast", "bat", creatures, true).slice(1)).toEqual([["fly_up", "fly_down"], 0, 300]);
});

test("a menu button's length depends on its label, and its pressed colour lasts for a second at most", () => {
  vi.useFakeTimers();
  let acted = 0;
  const row = (text: string, iconAdjust?: number) =>
    getTextRender(4, 200, 1, getTextTemplate(1, 200, "invert"), text, () => acted++, null, false, iconAdjust);
  const length = (text: string, iconAdjust?: number) => row(text, iconAdjust).children[0].width;
  expect([length("back"), length("   back"), length("back", 1), length("more"), length("done", 1)]).toEqual([
    175, 200, 155, 190, 180,
  ]);

  const bar = row("Play").children[0] as Graphics;
  const colour = () => (bar.context.instructions[0].data as { style: { color: number } }).style.color;
  const [rest, , , pressed] = getMenuColours();
  const event = {} as never;
  bar.emit("pointerdown", event);
  expect([colour(), acted]).toEqual([pressed, 0]);
  vi.advanceTimersByTime(1000);
  expect(colour()).toBe(rest);
  bar.emit("pointerup", event);
  expect([colour(), acted]).toEqual([rest, 1]);
  vi.useRealTimers();
});

test("the coloured parts of a progress meter are drawn side by side, inside its frame", () => {
  const meter = drawMeter(
    new Graphics(),
    2,
    { width: 84, height: 16, inset: 2 },
    [1, 0.5],
    [2, 0],
    [3, 0.25],
  );
  const fills = meter.context.instructions.slice(2).map(({ data }) => {
    const { path, style } = data as unknown as { path: GraphicsPath; style: { color: number } };
    const { minX, minY, maxX, maxY } = path.shapePath.bounds;
    return [style.color, minX, minY, maxX, maxY];
  });
  expect(fills).toEqual([
    [1, 4, 4, 84, 28],
    [3, 84, 4, 124, 28],
  ]);
});
