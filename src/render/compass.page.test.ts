import { Container, type Sprite } from "pixi.js";
import { beforeEach, expect, test, vi } from "vitest";
import { colour_pink, colour_red } from "../logic/core/constants";
import { Pos } from "../logic/core/pos";
import { PixiCompass } from "./compass";
import { collect, touch, widgetParts } from "./testing/widget";

const tick = 30;
const hero = new Pos(10, 10);
let compass: PixiCompass;
let arrows: Container;
let rings: Container;

beforeEach(() => {
  vi.useFakeTimers();
  const scene = new Container();
  compass = new PixiCompass(...widgetParts());
  compass.initialize(scene);
  arrows = scene.children[0];
  rings = scene.children[1].children[0];
});

const places = (container: Container) => container.children.map(({ x, y }) => [x, +y.toFixed(2)]);
const target = (x: number, y: number, colour = colour_red, kind = "quest") => ({
  pos: new Pos(x, y),
  class: kind,
  colour,
  cardinality: "N",
  cutscene: { text: "There!" },
});

test("the compass shows distant targets as arrows at the border, and nearby ones as rings that move with the map", () => {
  compass.updateCompassKey(
    {
      "-2": { 0: target(5, 10) },
      0: { 1: target(10, 11), "-1": target(10, 9, colour_red, "explore") },
      2: { 2: target(20, 20, colour_pink) },
    },
    hero,
  );
  // Each of the two arrows has a coloured sprite below it, at the same position.
  expect(places(arrows)).toEqual([
    [133, -6],
    [133, -6],
    [61, 125],
    [276, 276],
    [276, 276],
  ]);
  expect(arrows.children.map(({ width }) => width)).toEqual([54, 54, 72, 54, 54]);
  compass.moveInterior(-64, 0);
  expect([places(rings), rings.x]).toEqual([[[189, 125]], -64]);

  compass.clear(true);
  expect([rings.children.length, rings.x, arrows.children.length]).toEqual([0, 0, 5]);
  compass.clear();
  expect([arrows.children.length, vi.getTimerCount()]).toEqual([0, 0]);
});

test("the compass arrows hop twice every six seconds, and finish a hop that began before a pause", () => {
  compass.updateCompassKey({ "-2": { 0: target(5, 10) } }, hero);
  const arrow = arrows.children[1];
  const after = (ticks: number) => {
    vi.advanceTimersByTime(ticks * tick);
    return +arrow.y.toFixed(2);
  };
  expect([after(81), after(9), after(9), after(1), after(10)]).toEqual([-6, 6.51, -6, -7.39, 6.51]);
  compass.pauseUp();
  expect([after(1), after(100), after(200)]).toEqual([5.12, -6, -6]);
  compass.pauseDown();
  expect(after(171)).toBe(6.51);
});

test("a tap on a compass arrow moves the hero, and a long press explains the arrow", () => {
  compass.updateCompassKey({ "-2": { 1: target(5, 12) } }, hero);
  const posted = collect("tutorial_cutscene", "compassMoveHandler");
  const [bit, arrow] = arrows.children as Sprite[];
  touch(bit, "pointerdown");
  vi.advanceTimersByTime(600);
  touch(arrow, "pointerup");
  expect(posted).toEqual([
    ["tutorial_cutscene", JSON.stringify({ desc: "compass", cutscene: { text: "There!" } })],
    ["compassMoveHandler", { action: "move", xDir: -2, yDir: 1 }],
  ]);
});
