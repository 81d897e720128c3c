import { Container, Graphics, Sprite, Text, Texture, TilingSprite } from "pixi.js";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { cdp } from "vitest/browser";
import { Surface } from "./surface";

const surface = new Surface();
const page = document.createElement("div");
const drawn = () => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done)));

const square = (colour: number, x: number, y = x) => new Graphics({ x, y }).rect(0, 0, 40, 40).fill(colour);
const [red, green, blue] = [square(0xff0000, 10), square(0x00ff00, 30), square(0x0000ff, 200)];
const picture = new Sprite({ texture: Texture.WHITE, x: 100, y: 20 });
const bricks = new OffscreenCanvas(4, 4);
bricks.getContext("2d", { willReadFrequently: true })?.fillRect(1, 1, 2, 2);
const texture = Texture.from({ resource: bricks, scaleMode: "nearest" });
const wall = new TilingSprite({ texture, tileScale: { x: 3, y: 3 }, x: 150, y: 100, width: 60, height: 30 });
const words = new Text({ text: "3", style: { fill: 0xffffff }, x: 100, y: 100 });
const mask = new Graphics().rect(20, 140, 20, 20).fill(0xffffff);
const behind = square(0xffff00, 20, 140);
behind.mask = mask;
const group = new Container({ children: [picture, words] });

beforeAll(async () => {
  document.body.append(page);
  await surface.open(page, 1.5, () => {});
  surface.stage.addChild(square(0xffffff, 140, 90), wall, red, green, blue, group, mask, behind);
  await drawn();
});
afterAll(() => {
  surface.close();
  page.remove();
});

/**
 * Returns the canvas's pixels from a copy. Reading the canvas itself would move it out of the graphics chip's memory.
 */
function pixels(): Uint32Array {
  const canvas = page.querySelector("canvas") as HTMLCanvasElement;
  const { width, height } = canvas;
  const copy = new OffscreenCanvas(width, height).getContext("2d") as OffscreenCanvasRenderingContext2D;
  copy.drawImage(canvas, 0, 0);
  return new Uint32Array(copy.getImageData(0, 0, width, height).data.buffer);
}

const differences = (one: Uint32Array, other: Uint32Array) =>
  one.reduce((count, pixel, i) => count + Number(pixel !== other[i]), 0);

test.each<[string, () => void]>([
  ["an object moves", () => red.position.set(45, 50)],
  ["a group of objects moves", () => group.position.set(-7, 5)],
  ["an object is mirrored", () => red.scale.set(-1, 1)],
  ["an object becomes transparent", () => Object.assign(green, { alpha: 0.5 })],
  ["an object gets another shape", () => blue.clear().rect(0, 0, 10, 60).fill(0x00ffff)],
  ["an object moves in front of another", () => surface.stage.addChild(red)],
  ["an object is hidden", () => Object.assign(green, { visible: false })],
  ["an object is shown again", () => Object.assign(green, { visible: true })],
  ["an object is added", () => surface.stage.addChildAt(square(0xff00ff, 190), 0)],
  ["an object is removed", () => surface.stage.removeChild(blue)],
  ["the text of a label changes", () => Object.assign(words, { text: "888" })],
  ["the window's size changes", () => surface.show(0, 0, 1.1, 3)],
  ["a mask becomes larger", () => mask.rect(20, 140, 40, 30).fill(0xffffff)],
  ["a mask becomes smaller", () => mask.clear().rect(30, 140, 10, 10).fill(0xffffff)],
])("if %s, redrawing only the changes gives the same picture as redrawing everything", async (_, change) => {
  const before = pixels();
  change();
  await drawn();
  const after = pixels();
  surface.refresh();
  await drawn();
  expect(differences(after, pixels())).toBe(0);
  expect(differences(after, before)).toBeGreaterThan(0);
});

test("a canvas that has lost its content in the background is redrawn when the page becomes visible again", async () => {
  const before = pixels();
  const canvas = page.querySelector("canvas") as HTMLCanvasElement;
  canvas.getContext("2d")?.clearRect(0, 0, canvas.width, canvas.height);
  document.dispatchEvent(new Event("visibilitychange"));
  await drawn();
  expect(differences(before, pixels())).toBe(0);
});

test("the canvas redraws only what has changed, and requests no frame while nothing changes", async () => {
  const { prototype } = CanvasRenderingContext2D;
  const [ask, fill, draw] = [
    vi.spyOn(window, "requestAnimationFrame"),
    vi.spyOn(prototype, "fill"),
    vi.spyOn(prototype, "drawImage"),
  ];
  const calls = () => [ask, fill, draw].map(({ mock }) => mock.calls.length);
  const rest = () => new Promise((passed) => setTimeout(passed, 100));
  await rest();
  expect(calls()).toEqual([0, 0, 0]);
  picture.y++;
  await vi.waitUntil(() => draw.mock.calls.length);
  await rest();
  expect(calls()).toEqual([1, 0, 1]);
});

test("the whole canvas, including text and patterns, is redrawn after the graphics context is lost", async () => {
  const before = pixels();
  const canvas = page.querySelector("canvas") as HTMLCanvasElement;
  const lost = new Promise((done) => canvas.addEventListener("contextlost", done));
  await cdp().send("Browser.crashGpuProcess");
  // If the browser doesn't use the graphics chip, the canvas loses nothing, and the event never comes.
  await Promise.race([lost, new Promise((passed) => setTimeout(passed, 10_000))]);
  await vi.waitFor(() => expect(differences(before, pixels())).toBe(0));
});

test("two neighbouring squares are drawn without a gap between them, even at positions between two pixels", async () => {
  const tile = (x: number) => new Sprite({ texture: Texture.WHITE, x, width: 40, height: 40 });
  surface.stage.removeChildren();
  for (let tenth = 0; tenth < 10; tenth++) {
    const ground = new Graphics().rect(0, 0, 80, 40).fill(0xff0000);
    const children = [ground, tile(0), tile(40)];
    surface.stage.addChild(new Container({ x: tenth / 10, y: 50.1 * tenth, children }));
  }
  await drawn();
  expect(new Set(pixels())).toEqual(new Set([0xffffffff, 0xff000000]));
});
