import { beforeEach, expect, test } from "vitest";
import { Carousel, type Reel } from "./carousel";

let reels: Reel<string>[];
let carousel: Carousel<string>;

beforeEach(() => {
  reels = [
    { y: 0, texture: "" },
    { y: 0, texture: "" },
  ];
  carousel = new Carousel(reels[0], reels[1], 40, (icon) => icon);
});

/** Returns the visible icons, each with its distance from its final place. */
const shown = () =>
  reels
    .filter(({ y }) => Math.abs(y) < 40)
    .sort((a, b) => b.y - a.y)
    .map(({ texture, y }) => `${texture} ${y}`);

const run = (ticks: number, paused = false) => {
  for (let n = 0; n < ticks; n++) carousel.tick(paused);
  return shown();
};

test("a carousel shows each icon for 63 ticks, and then the next icon slides in for 15 ticks", () => {
  carousel.setIcons(["a", "b", "c"]);
  expect(run(63)).toEqual(["a 0"]);
  expect(run(1)).toEqual(["a 2.5", "b -37.5"]);
  expect(run(14)).toEqual(["a 37.5", "b -2.5"]);
  expect(run(1)).toEqual(["b 0"]);
  expect([run(79), run(79), run(79)]).toEqual([["c 0"], ["a 0"], ["b 0"]]);
});

test("a carousel with a single icon doesn't move", () => {
  carousel.setIcons(["a"]);
  expect([run(1), run(500)]).toEqual([["a 0"], ["a 0"]]);
});

test("after spin(), a carousel's second icon slides in immediately, and a single icon slides in once more", () => {
  carousel.setIcons(["a", "b"]);
  carousel.spin();
  expect([run(1), run(15), run(79)]).toEqual([["a 2.5", "b -37.5"], ["b 0"], ["a 0"]]);
  carousel.clear();
  carousel.setIcons(["c"]);
  carousel.spin();
  expect([run(64), run(1), run(15), run(500)]).toEqual([["c 0"], ["c 2.5", "c -37.5"], ["c 0"], ["c 0"]]);
});

test("a carousel ignores a new list with the same icons, and shows different icons from the next slide on", () => {
  carousel.setIcons(["a", "b", "c"]);
  run(70);
  carousel.setIcons(["a", "b", "c"]);
  expect(run(9)).toEqual(["b 0"]);
  run(10);
  carousel.setIcons(["x", "y", "z"]);
  expect([run(1), run(79)]).toEqual([["b 0"], ["z 0"]]);
  carousel.setIcons(["only"]);
  expect([run(1), run(79), run(300)]).toEqual([["z 0"], ["only 0"], ["only 0"]]);
});

test("during a pause, a carousel finishes its slide, but doesn't begin another", () => {
  carousel.setIcons(["a", "b"]);
  expect(run(200, true)).toEqual(["a 0"]);
  run(66);
  expect(run(200, true)).toEqual(["b 0"]);
  expect(run(79)).toEqual(["a 0"]);
});

test("if clear() interrupts a carousel's slide, the first icon of the next list appears without sliding in", () => {
  carousel.setIcons(["a", "b"]);
  run(70);
  carousel.clear();
  expect(run(100)).toHaveLength(1);
  carousel.setIcons(["c", "d"]);
  expect([run(63), run(16)]).toEqual([["c 0"], ["d 0"]]);
});
