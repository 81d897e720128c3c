import { randomAt } from "../kit/noise";
import { c, white } from "../kit/palette";
import type { Raster } from "../kit/raster";
import { flying, type Holds, heroine, possessed, running, sprite, walking } from "./actors";
import {
  burst,
  cloudsOver,
  falling,
  flake,
  largeFlake,
  northernLights,
  orb,
  raindrop,
  stars,
  wisp,
} from "./air";
import { house } from "./home";
import {
  below,
  blades,
  boulders,
  cacti,
  downs,
  drifts,
  dunes,
  firs,
  grounds,
  hills,
  marsh,
  mountains,
  stalactites,
  thicket,
  withRoad,
  woods,
} from "./scenery";
import { along, ease, faded, mixMoods, moods, Stage } from "./stage";

/** Draws the girl and the bear as they walk. They stay in the middle of the picture, and the land moves past them. */
function travels(stage: Stage, time: number, foot: number, holds: Holds = "sword", friend = true): Stage {
  const x = stage.x + stage.side / 2 + 2;
  if (friend) stage.act(running(sprite("bear"), time / 2), x - 25, foot - 1);
  return stage.act(heroine(`east_${walking(time)}`, holds), x, foot);
}

const lane = withRoad(grounds.grass, 150, 7);

/** The girl leaves home by day. */
export function leaving(time: number): Raster {
  const stage = new Stage(180, moods.day, 96, 12 + 46 * time);
  cloudsOver(stage, time + 3, white, 7);
  stage
    .scroll(mountains(), 98, 0.08, 0.55)
    .scroll(hills(), 104, 0.2, 0.25)
    .ground(103, () => c.grass[3]);
  stage.scroll(woods(), 110, 0.4, 0.1).scroll(downs(), 120, 0.7).ground(118, lane);
  stage.put(house(), 40, 138, 52).put(sprite("sign_decoration"), 148, 142, 12);
  stage.put(sprite("chicken"), 84, 136).put(sprite("rabbit"), 216, 136);
  travels(stage, time, 158, "sword", false);
  for (const [n, name] of ["butterfly", "butterfly_2", "butterfly_2"].entries()) {
    const x = stage.x + 118 + n * 17 + 8 * Math.sin(time * 3 + n * 2);
    stage.act(flying(name, time + n / 10), x, 136 - n * 9 + 5 * Math.sin(time * 5 + n), 0, 0);
  }
  return stage.scroll(blades(), 184, 1.4).frame();
}

const clearing = withRoad(grounds.grass, 77, 6);

/** A possessed bear attacks in the rain. The girl frees it with one blow. */
export function fight(time: number): Raster {
  const stage = new Stage(90, moods.storm, 40);
  stage
    .ground(38, () => c.forest[1])
    .scroll(thicket(), 54, 0.4)
    .ground(53, clearing);
  const blow = 1.2;
  const free = time > blow;
  const charge = ease(time, 0.5, blow);
  const bear = 80 - 24 * charge + 10 * ease(time, blow, blow + 0.25);
  if (free) stage.act(sprite("bear").flip(), bear, 80, 5 * Math.sin(along(time, blow, blow + 0.3) * Math.PI));
  else {
    possessed(stage, (charge ? running(sprite("bear"), time) : sprite("bear")).flip(), bear, 80);
    stage.sign(sprite("angry"), bear - 6, 56);
  }
  const arms = time < 0.75 ? "still" : time < blow - 0.08 ? "attack1" : time < 1.65 ? "attack2" : "still";
  stage.act(heroine(`east_${arms}`, "sword"), 28 + 5 * ease(time, blow - 0.1, blow), 80);
  falling(stage, time, raindrop, 46, -50, 190);

  const struck = free && time < blow + 0.2;
  if (struck) burst(stage, 46, 66, 6 + 60 * (time - blow));
  wisp(stage, time, blow, blow + 0.8, (part) => [bear - 8 + 14 * Math.sin(part * 8), 66 - 90 * part]);
  if (time > 1.65) stage.sign(sprite("heart"), bear - 4, 58 - 5 * ease(time, 1.65, 2.1));
  const flash = free ? 1 - along(time, blow, blow + 0.15) : 1 - along(time, 0, 0.2);
  return faded(stage.frame(struck ? 2 : 0, time), 0.6 * flash, white);
}

const packed = (x: number, y: number) => (randomAt(x, y, 2) > 0.9 ? c.blue[4] : c.stone[4]);
const pass = withRoad(grounds.snow, 152, 9, packed, c.blue[4]);

/** Draws paw prints on the path ahead of the girl. */
function tracks(stage: Stage, foot: number): void {
  for (let n = 0; n < 30; n++) {
    const [x, y] = stage.at(n * 13, foot + (n & 1) * 5);
    if (x < stage.side / 2 + 16) continue;
    stage.land.rect(x, y, 4, 3, c.blue[2]);
    for (const [dx, dy] of [
      [4, -1],
      [5, 1],
      [4, 3],
    ])
      stage.land.set(x + dx, y + dy, c.blue[1]);
  }
}

/** The girl and the bear cross snowy mountains at night, with a lantern. They follow the paw prints. */
export function climbing(time: number): Raster {
  const stage = new Stage(180, moods.frost, 90, 60 + 40 * time);
  stars(stage, 1, time);
  northernLights(stage, time);
  stage.scroll(mountains(), 106, 0.15, 0.2).scroll(drifts(), 116, 0.35, 0.1).ground(112, grounds.snow);
  stage.scroll(firs(), 134, 0.75).ground(133, pass);
  tracks(stage, 154);
  travels(stage, time, 160, "lantern").lamp(stage.x + 100, 146, 44);
  falling(stage, time, flake, 70, -34, 40);
  falling(stage, time + 9, largeFlake, 16, -60, 66);
  return stage.frame();
}

/** Four lands, each shown for one beat of the music: a desert, a swamp, a cave and a hill before dawn. */
const lands: ((time: number, x: number) => Stage)[] = [
  (time, x) => {
    const stage = new Stage(90, moods.heat, 44, x);
    orb(stage, 68, 14, 7, white, c.gold[4]);
    stage.scroll(dunes(), 56, 0.3, 0.2).ground(54, grounds.sand).scroll(cacti(), 64, 0.8);
    return travels(stage, time, 79);
  },
  (time, x) => {
    const stage = new Stage(90, moods.dusk, 44, x);
    orb(stage, 24, 16, 7, c.sand[4], c.purple[2]);
    stage
      .scroll(woods(), 50, 0.3, 0.3)
      .ground(45, () => c.teal[1])
      .scroll(marsh(), 62, 0.8);
    travels(stage.ground(60, grounds.mud), time, 79);
    for (let n = 0; n < 9; n++) {
      const [left, top] = [randomAt(n, 1) * 90, 30 + randomAt(n, 2) * 44].map(Math.floor);
      if (Math.sin(time * 9 + n * 2) > -0.2) stage.shine.rect(left, top, 2, 2, c.lime[4]);
    }
    return stage;
  },
  (time, x) => {
    const stage = new Stage(90, moods.cave, 50, x);
    stage
      .ground(0, () => c.purple[0])
      .scroll(boulders(), 62, 0.5)
      .ground(61, grounds.rock);
    travels(stage.scroll(stalactites(), 46, 0.8), time, 79, "lantern").lamp(x + 54, 68, 40);
    for (const n of [0, 1, 2])
      stage.act(flying("bat", time + n / 10), x + 82 - n * 27 - 30 * time, 36 + (n % 2) * 13, 0, 0);
    return stage;
  },
  (time, x) => {
    const stage = new Stage(90, mixMoods(moods.night, moods.dawn, 0.45), 50, x);
    stars(stage, 0.7, time);
    stage
      .scroll(mountains(), 62, 0.1, 0.4)
      .ground(60, () => c.grass[1])
      .scroll(woods(), 70, 0.3, 0.2);
    const slope = (px: number) => 82 - (px - x) * 0.3;
    stage.ground(20, below(slope));
    const girl = x + 46 + 33 * time;
    stage.act(running(sprite("bear"), time), girl - 26, slope(girl - 26) + 3);
    return stage.act(heroine(`east_${walking(time, 0.08)}`, "sword"), girl, slope(girl) + 3);
  },
];

export function onward(time: number): Raster {
  const place = Math.min(lands.length - 1, Math.floor(time / 0.6 + 1e-6));
  return lands[place](time - place * 0.6, 40 + place * 130 + 44 * time).frame();
}
