import { outline } from "../kit/finish";
import { c, white } from "../kit/palette";
import { pen } from "../kit/pen";
import { pixels, Raster } from "../kit/raster";
import { peak } from "../terrain/plants";
import { heroine, running, sprite, toy, wagging, walking } from "./actors";
import { beams, cloudsOver, fallingStar, orb, stars } from "./air";
import { below, blades, downs, greatOak, grounds, hills, mountains, withRoad, woods } from "./scenery";
import { along, doubled, ease, faded, type Mood, mixMoods, moods, once, Stage } from "./stage";

const lane = withRoad(grounds.grass, 152, 7);
export const house = once(() => doubled(sprite("hut_decoration")));

/** Draws smoke from the chimney, in puffs that grow and drift. */
function smoke(stage: Stage, x: number, y: number, time: number): void {
  for (let n = 0; n < 6; n++) {
    const age = (time * 0.4 + n / 6) % 1;
    const [px, py] = stage.at(x + age * 16 + 2 * Math.sin(age * 9), y - age * 34);
    const size = Math.round(3 + age * 5);
    stage.land.oval(px, py - size, size, size, age > 0.7 ? c.stone[3] : c.stone[4]);
  }
}

/** The camera moves down from the clouds to a house, where a girl plays with her dog. */
export function yard(time: number): Raster {
  const stage = new Stage(180, moods.day, 96, 0, -70 * (1 - ease(time, 0, 2)));
  cloudsOver(stage, time, white, 7);
  stage.scroll(mountains(), 98, 0.1, 0.55).scroll(hills(), 104, 0.3, 0.25);
  stage
    .ground(103, () => c.grass[3])
    .scroll(woods(), 108, 0.5, 0.1)
    .scroll(downs(), 118, 0.8);
  stage.ground(116, lane);
  smoke(stage, 46, 82, time);
  stage.put(house(), 34, 134, 52).put(greatOak(), 156, 138);
  stage.put(sprite("cow"), 122, 129).put(sprite("chicken"), 97 + Math.round(Math.sin(time) * 2), 132);

  const [swing, toss, back] = [1.5, 1.8, along(time, 2.9, 3.8)];
  const arms = time < swing ? "still" : time < toss ? "attack1" : time < 2.2 ? "attack2" : "still";
  stage.act(heroine(`east_${back > 0.9 ? "bow" : arms}`, time < toss ? "bone" : "empty"), 60, 160);

  const away = ease(time, 1.9, 2.9);
  const dog = back ? 154 - 72 * back : 82 + 72 * away;
  const runs = (away > 0 && away < 1) || (back > 0 && back < 1);
  const beast = runs ? running(sprite("dog"), time) : wagging(time);
  const hop = time < toss ? Math.abs(Math.sin(time * 10)) * 3 : 0;
  stage.act(away && !back ? beast : beast.flip(), dog, 162, hop);

  const thrown = along(time, toss, 2.6);
  if (back) stage.act(toy, dog - 6, 156, 0, 0);
  else if (thrown) stage.act(sprite("bone"), 74 + 84 * thrown, 160, (1 - thrown) * (14 + 90 * thrown), 0);
  if (time > 3.9) stage.sign(sprite("heart"), 72, 138 - 8 * ease(time, 3.9, 4.5));
  stage.scroll(blades(), 184, 1.4);
  return faded(stage.frame(), 1 - along(time, 0, 0.6));
}

const block = `
.KLLLLLLLLLK..
.cKKKKKKKKKb..
.dccccbbbbba..
.dcccbbcbbba..
.dcccbbbbaba..
dcccccbbbbbaa.`;
const hilt = "..cb\n..cb\n.hhhg\n..43\n..43\n..43\n..43\n..43";

/** A tree stump, with or without a sword in it. */
const stump = (sword: boolean): Raster => {
  const raster = outline(new Raster(14, 16).draw(pixels(block, pen), 0, 9));
  return sword ? raster.draw(outline(new Raster(7, 10).draw(pixels(hilt, pen), 0, 1)), 4, 1) : raster;
};

/** Mountains with a gap, in which the sun sets. */
const gap = once(() =>
  new Raster(90, 46)
    .draw(peak(40, 20, 5, 2), 26, 26)
    .draw(peak(30, 16, 4, -2), 46, 30)
    .draw(peak(52, 38, 10, 3), -18, 8)
    .draw(peak(56, 42, 12, -4), 56, 4),
);

/** Draws the hill with the tree stump, and the land behind it. `sky` draws the sun and the stars. */
export function lookout(mood: Mood, sky: (stage: Stage) => void, x = 13, sword = true): Stage {
  const stage = new Stage(90, mood, 62);
  sky(stage);
  stage
    .scroll(gap(), 66, 0, 0.3)
    .ground(63, () => c.grass[2])
    .scroll(woods(), 72, 0.2, 0.2);
  stage.ground(
    60,
    below((px) => 69 + ((px - 44) / 44) ** 2 * 6),
  );
  return stage.put(stump(sword), x, 78, 12);
}

/** The girl and her dog watch the sunset until the stars come out. */
export function evening(time: number): Raster {
  const mood =
    time < 2.2
      ? mixMoods(moods.golden, moods.dusk, ease(time, 0.4, 2.2))
      : mixMoods(moods.dusk, moods.night, ease(time, 2.2, 3.8));
  const stage = lookout(mood, (stage) => {
    stars(stage, along(time, 2.4, 4), time);
    fallingStar(stage, time - 3.7, 70, 6);
    orb(stage, 45, 20 + time * 13, 9, c.gold[4], c.gold[3]);
  });
  stage.act(heroine(time > 1.2 && time < 2.6 ? "north_head_shake_3" : "north_still"), 38, 79);
  stage.act((time < 3 ? wagging(time * 0.6) : sprite("dog")).flip(), 55, 80);
  if (time > 1.2 && time < 3) stage.sign(sprite("heart"), 47, 58 - 6 * ease(time, 1.2, 2));
  return stage.frame();
}

/** Draws a glint: four rays around a point. */
function glint(stage: Stage, x: number, y: number, size: number): void {
  const reach = Math.round(size);
  if (!reach) return;
  stage.shine.rect(x - reach, y, 2 * reach + 1, 1, white).rect(x, y - reach, 1, 2 * reach + 1, white);
  if (reach > 2) stage.shine.rect(x - 1, y - 1, 3, 3, white);
}

/** The next morning, on the same hill, the girl takes the sword. */
export function resolve(time: number): Raster {
  const drawn = time > 1.2;
  const sun = 50 - 14 * ease(time, 0, 2.4);
  const sky = (stage: Stage) => {
    beams(stage, 45, sun, time);
    orb(stage, 45, sun, 9, c.gold[4], c.gold[3]);
  };
  const stage = lookout(mixMoods(moods.dawn, moods.day, 0.25 * ease(time, 0, 2.4)), sky, 30, !drawn);
  const goes = along(time, 0.6, 1.05);
  if (drawn) stage.act(heroine("south_attack1", "sword"), 44, 80);
  else if (goes === 1) stage.act(heroine("west_attack2"), 44, 80);
  else if (goes) stage.act(heroine(`west_${walking(time, 0.08)}`), 58 - 14 * goes, 80);
  else stage.act(heroine("south_still", "bone"), 58, 80);
  if (drawn) glint(stage, 35, 57, 7 * Math.sin(along(time, 1.2, 1.8) * Math.PI));
  return faded(stage.frame(), 0.6 * (1 - along(time, 0, 0.3)), c.gold[4]);
}
