import { randomAt, smoothNoise } from "../kit/noise";
import { between, c } from "../kit/palette";
import { Raster } from "../kit/raster";
import { birch, fir, oak, peak } from "../terrain/plants";
import { darkFigure, heroine, possessed, running, sprite, wagging, walking } from "./actors";
import { cloudsOver, orb } from "./air";
import { below, grounds, thicket, woods } from "./scenery";
import { along, ease, faded, mixMoods, moods, once, Stage } from "./stage";

const morning = mixMoods(moods.dusk, moods.dawn, 0.55);

/** Mountains with a gap between two peaks, through which the red glow shines. */
const gate = once(() =>
  new Raster(360, 46)
    .draw(peak(64, 36, 9, 3), 66, 10)
    .draw(peak(40, 18, 4, -2), 118, 28)
    .draw(peak(60, 44, 12, -4), 136, 2)
    .draw(peak(50, 24, 6, 2), 20, 22)
    .draw(peak(50, 22, 6, 2), 186, 24)
    .draw(peak(56, 30, 7, 2), 300, 16),
);

/** The land between the hill and the mountains, with lakes, trees, a castle and an inn. */
const realm = once(() => {
  const raster = new Raster(360, 64).paint((x, y) => {
    const top = 7 + 3 * Math.sin((x / 45) * Math.PI);
    return y < top
      ? 0
      : smoothNoise(x, y * 2, 20, 360, 7) > 0.55
        ? c.grass[3]
        : between(c.grass[2], c.grass[3]);
  });
  for (const [x, y, width, height] of [
    [84, 24, 70, 12],
    [130, 31, 46, 10],
  ]) {
    raster.oval(x - 1, y - 1, width + 2, height + 2, c.grass[1]).oval(x, y, width, height, c.blue[4]);
    raster.oval(x, y + 1, width, height - 1, c.blue[3]);
  }
  for (let n = 0; n < 70; n++) {
    const [x, y] = [randomAt(n, 1, 4) * 360, 12 + 40 * (n / 70)].map(Math.round);
    if (raster.at(x, y) === c.blue[3] || smoothNoise(x, y, 30, 360, 3) < 0.45) continue;
    const tree = [birch, fir, oak][n % 3];
    raster.draw(tree, x - 8, y - tree.height);
  }
  return raster.draw(sprite("castle_decoration"), 14, 4).draw(sprite("inn_decoration"), 168, 18);
});

/** A rock on the other side of the valley. */
const crag = once(() =>
  new Raster(70, 80).paint((x, y) => {
    const left = 12 - y * 0.16 + 3 * Math.sin(y * 0.5) + 2 * Math.sin(y * 1.3);
    const top = x < 44 ? 2 * randomAt(x >> 2, 1) : (x - 44) * 0.5;
    if (x < left || y < top) return 0;
    if (y < top + 3) return x < left + 3 ? c.grass[4] : c.grass[3];
    const dark = (x - left) / 26 + 0.5 * smoothNoise(x * 2, y, 8, 160, 5);
    return dark < 0.45 ? c.stone[3] : dark < 0.9 ? c.stone[2] : c.stone[1];
  }),
);

/** Draws the red glow in the gap and the dark figure in front of it. */
function glow(stage: Stage, time: number, x: number, y: number, near: boolean): void {
  const shape = darkFigure(near);
  orb(stage, x, y, (near ? 25 : 18) * (1 + 0.05 * Math.sin(time * 4)), c.red[2], c.red[1]);
  stage.sky.draw(shape, x - (shape.width >> 1), Math.round(y - shape.height * 0.45));
}

const brow = (x: number) => 142 + Math.max(0, x - 92) ** 2 * 0.014 + 2 * Math.sin(x / 17);

/** Draws the view from the last hill. `view` is how far the camera has moved to the right, in pixels. */
function outlook(time: number, view: number): Stage {
  const stage = new Stage(180, morning, 88, view);
  cloudsOver(stage, time, c.pink[4], 6);
  glow(stage, time, 130 - Math.round(view * 0.1), 74, false);
  stage
    .scroll(gate(), 94, 0.1, 0.25)
    .scroll(realm(), 146, 0.3, 0.12)
    .ground(144, () => c.forest[2]);
  stage.scroll(woods(), 154, 0.45, 0.1).scroll(thicket(), 186, 0.6);
  return stage.put(crag(), 196, 196, 0).ground(120, below(brow));
}

/** The girl looks out over the land and sees her dog on a rock across the valley. */
export function vista(time: number): Raster {
  const stage = outlook(time, 34 * ease(time, 0, 1.6));
  const arrives = along(time, 0, 1.35);
  const girl = 34 + 52 * arrives;
  const bear = sprite("bear");
  if (arrives < 1) {
    stage.act(running(bear, time / 2), girl - 26, brow(girl - 26) + 5);
    stage.act(heroine(`east_${walking(time)}`, "sword"), girl, brow(girl) + 5);
  } else {
    stage.act(bear, girl - 26, brow(girl - 26) + 5);
    const lifts = time > 1.6;
    stage.act(heroine(lifts ? "east_attack1" : "east_still"), girl, brow(girl) + 5);
    stage.sign(sprite(lifts ? "bone" : "aware"), girl + (lifts ? 5 : 0), brow(girl) - 19);
  }
  possessed(stage, sprite("dog").flip(), 184, 119);
  return stage.frame();
}

/** The dog recognises the girl for a moment. Then it is possessed again and runs on. */
export function glance(time: number): Raster {
  const stage = new Stage(90, morning, 60);
  cloudsOver(stage, time, c.pink[4], 4);
  glow(stage, time, 66, 36, true);
  stage.scroll(gate(), 66, 0, 0.25).ground(62, () => c.grass[2]);
  const rim = (x: number) => 70 + 2 * Math.sin(x / 9) + Math.max(0, 22 - x) ** 2 * 0.2;
  stage.ground(
    60,
    below(rim, (x, y) => (y < rim(x) + 5 ? c.grass[3] : grounds.rock(x, y))),
  );
  const leaves = along(time, 1.12, 1.5);
  if (leaves) possessed(stage, running(sprite("dog"), time), 42 + 70 * leaves ** 1.5, 76);
  else if (time > 0.4 && time < 1.02) {
    stage.act(wagging(time).flip(), 42, 76);
    stage.sign(sprite("heart"), 30, 52 - 3 * ease(time, 0.4, 0.7));
  } else possessed(stage, sprite("dog").flip(), 42, 76);
  return stage.frame();
}

/** The girl and the bear follow the dog, and the picture fades to black. */
export function after(time: number): Raster {
  const stage = outlook(time + 3.6, 34 + 12 * ease(time, 0.2, 2));
  const [starts, follows] = [0.3, 0.5];
  const girl = 86 + 34 * Math.max(0, time - starts);
  const bear = 60 + 34 * Math.max(0, time - follows);
  const friend = sprite("bear");
  stage.act(time < follows ? friend : running(friend, time / 2), bear, brow(bear) + 5);
  stage.act(heroine(`east_${time < starts ? "still" : walking(time)}`, "sword"), girl, brow(girl) + 5);
  return faded(stage.frame(), ease(time, 1, 1.9));
}
