import { c } from "../kit/palette";
import type { Raster } from "../kit/raster";
import { darkFigure, heroine, panting, possessed, running, sprite, toy, walking } from "./actors";
import { orb, stars, wisp } from "./air";
import { lookout } from "./home";
import { grounds, mountains, thicket, withRoad } from "./scenery";
import { along, ease, faded, mixMoods, moods, Stage } from "./stage";

/** Returns how strongly the ground shakes, from 0 to 1. It shakes for 0.4 seconds after each beat of the drum. */
const shaken = (time: number, ...strokes: number[]): number =>
  Math.max(0, ...strokes.map((stroke) => (time < stroke ? 0 : 1 - (time - stroke) / 0.4)));

/** A dark figure rises where the sun has set. */
export function rising(time: number): Raster {
  const stage = lookout(mixMoods(moods.night, moods.doom, ease(time, 0, 1.2)), (stage) => {
    stars(stage, 1 - along(time, 0, 1), time);
    const burns = ease(time, 0, 1.2);
    orb(stage, 45, 56 - 22 * burns, 10 + 16 * burns, c.red[1], c.red[0]);
    stage.sky.draw(darkFigure(true), 21, Math.round(60 - 52 * ease(time, 0.7, 1.7)));
  });
  const start = 4 * Math.sin(along(time, 0.15, 0.5) * Math.PI);
  stage.act(heroine("north_still"), 38 - 2 * ease(time, 1.2, 1.5), 79, start);
  stage.act(sprite("dog").flip(), 55, 80, start);
  if (time > 0.15 && time < 1.2) stage.sign(sprite("aware"), 38, 56);
  const frame = stage.frame(Math.ceil(shaken(time, 0, 1.2, 1.65) * 2), time);
  return faded(frame, 0.5 * shaken(time, 0) ** 2, c.red[3]);
}

const path = withRoad(grounds.grass, 76, 5);

/** Draws the edge of the forest. `view` is how far the camera has moved to the right, in pixels. */
function edge(view: number): Stage {
  const stage = new Stage(90, moods.doom, 44, view);
  orb(stage, 75, 17, 17, c.red[1], c.red[0]);
  stage
    .scroll(mountains(), 48, 0.1, 0.4)
    .ground(46, () => c.grass[2])
    .scroll(thicket(), 56, 0.45);
  return stage.ground(54, path);
}

/** Smoke flies from the mountains into the dog and possesses it. */
export function taken(time: number): Raster {
  const stage = edge(0);
  const [hit, lost] = [1.2, 1.65];
  const writhes = time > hit && time < lost;
  const steps = time > 1.7 && time < 1.95;
  const girl = 28 - 6 * ease(time, 1.7, 1.95);
  stage.act(
    heroine(`east_${steps ? walking(time, 0.08) : "still"}`, time > 1.95 ? "bone" : "empty"),
    girl,
    78,
  );

  const snaps = 5 * Math.sin(along(time, 1.7, 2) * Math.PI);
  if (time > lost) possessed(stage, sprite("dog").flip(), 56 - snaps, 79);
  else if (writhes) {
    const shiver = (Math.floor(time * 30) & 1) * 2 - 1;
    stage.act(sprite("dog").flip(), 56 + shiver, 79, 4 * Math.sin(along(time, hit, lost) * Math.PI));
    stage.lamp(56, 68, 34, c.red[3]);
  } else stage.act(panting(time), 56, 79);

  wisp(stage, time, 0.3, hit, (part) => [
    100 - 44 * part,
    10 + 58 * part ** 2 + 9 * Math.sin(part * 9) * (1 - part),
  ]);
  for (const [n, from] of [0.1, 0.35, 0.7, 1, 1.35, 1.6].entries())
    wisp(stage, time, from, from + 0.8, (part) => [
      100 - 120 * part,
      8 + ((n * 17) % 40) + 6 * Math.sin(part * 9 + n),
    ]);
  if (time > lost) stage.sign(sprite("angry"), 52 - snaps, 56);
  return stage.frame(writhes ? 1 : 0, time);
}

/** All beasts run towards the red glow. The girl runs after them and falls. */
export function lost(time: number): Raster {
  const fall = 1.2;
  const stage = edge(60 * Math.min(time, fall) + 10 * ease(time, fall, fall + 0.5));
  const herd: [name: string, x: number, foot: number, speed: number][] = [
    ["deer", 10, 66, 112],
    ["rabbit", -30, 68, 130],
    ["pig", -60, 67, 116],
  ];
  for (const [name, x, foot, speed] of herd)
    possessed(stage, running(sprite(name), time), x + speed * time, foot);
  const dog = 58 + 74 * time + 30 * Math.max(0, time - 0.5) ** 2;
  possessed(stage, running(sprite("dog"), time), dog, 80);

  const girl = 24 + 60 * Math.min(time, fall);
  if (time < fall) stage.act(heroine(`east_${walking(time, 0.08)}`, "bone"), girl, 82);
  else {
    const rolls = along(time, fall, fall + 0.2);
    stage.act(heroine("east_bow"), girl, 82);
    stage.act(toy, girl + 14 + 6 * rolls, 81, 5 * Math.sin(rolls * Math.PI), 6);
  }
  return faded(stage.frame(), ease(time, 1.8, 2.35));
}
