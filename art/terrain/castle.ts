import { outline } from "../kit/finish";
import { c, ink, type Ramp, white } from "../kit/palette";
import { pixels, Raster } from "../kit/raster";
import { flame } from "./fire";
import { flag, gate, pane, stones, tower } from "./masonry";
import { bush, fir, oak } from "./plants";

const width = 64;
const ground = 27;

/**
 * Returns how much of a building is finished at a stage, from 0 to 1. Work on it lasts from stage `begun` to stage
 * `done`.
 */
const part = (stage: number, begun: number, done: number) =>
  Math.max(0, Math.min(1, (stage - begun + 1) / (done - begun + 1)));

interface Site {
  stage: number;
  frame: number;
  scene: Raster;
}

/** Draws a tower that grows from stage to stage: first its walls, then battlements or a roof, and finally a flag. */
function raise(
  { stage, frame, scene }: Site,
  x: number,
  wide: number,
  height: number,
  [begun, done, roofed, flagged]: number[],
  top: Ramp = "red",
  cloth: Ramp = "gold",
): void {
  const grown = Math.round(height * part(stage, begun, done));
  if (!grown) return;
  const roofedNow = stage >= roofed;
  const built = roofedNow
    ? tower(wide, grown, top)
    : stage >= done
      ? tower(wide, grown)
      : stones(wide, grown, "stone", 3, 3, 4);
  const left = built.width > wide ? x - 1 : x;
  if (stage < done) {
    // An unfinished tower has scaffolding around it.
    const scaffold = new Raster(wide + 4, grown + 3).paint((px, py) =>
      px === 0 || px === wide + 3 || py % 5 === 1 ? c.earth[3] : 0,
    );
    scene.draw(scaffold, x - 2, ground - grown - 3);
  }
  const stand = outline(new Raster(built.width + 2, built.height + 1).draw(built, 1, 1));
  scene.draw(stand, left - 1, ground - built.height - 1);
  if (stage >= done && grown > 9)
    scene.draw(pane(1, 2, (frame + x) % 8 !== 0, c.stone[1]), x + (wide >> 1) - 1, ground - grown + 3);
  if (stage >= flagged)
    scene.draw(flag(cloth, frame >> 1), x + (wide >> 1), ground - built.height - (roofedNow ? 4 : 6));
}

function curtain(
  { stage, scene }: Site,
  x: number,
  wide: number,
  height: number,
  begun: number,
  done: number,
): void {
  const grown = Math.round(height * part(stage, begun, done));
  if (!grown) return;
  const wall = stones(wide, grown, "stone", 3, 3, 5);
  if (stage >= done)
    for (let n = 0; n < wide; n++) wall.set(n, 0, n % 4 < 2 ? c.stone[4] : 0).set(n, 1, c.stone[4]);
  scene
    .draw(wall, x, ground - grown)
    .rect(x, ground - grown - (stage >= done ? 0 : 1), wide, stage >= done ? 0 : 1, ink);
}

/** Draws a hall with a steep roof, behind the walls. */
function hall({ stage, scene, frame }: Site, x: number, begun: number, roof: Ramp): void {
  const grown = Math.round(17 * part(stage, begun, begun + 1));
  if (!grown) return;
  const house = new Raster(14, 26).draw(stones(12, grown, "sand", 3), 1, 26 - grown);
  if (stage > begun) {
    for (let y = 0; y < 7; y++)
      house
        .rect(6 - y, 3 + y, 2 + 2 * y, 1, c[roof][2])
        .rect(6 - y, 3 + y, 2, 1, c[roof][3])
        .rect(7 + y, 3 + y, 1, 1, c[roof][1]);
    house.draw(pane(1, 2, frame !== 5, c.sand[1]), 3, 12).draw(pane(1, 2, true, c.sand[1]), 8, 12);
  }
  scene.draw(outline(house), x, ground - 26);
}

/** Draws the meadow below the castle. Later stages also have a moat and a swan. */
function meadow({ stage, frame, scene }: Site): void {
  scene.paint((x, y, old) => {
    const top = ground - Math.round(2 * Math.sin((x / width) * Math.PI)) + 2;
    if (y < top) return old;
    if (y === top) return c.grass[4];
    return y > 30 ? c.grass[1] : (x * 5 + y * 11) % 17 === 0 ? c.grass[2] : c.grass[3];
  });
  if (stage >= 33) {
    const moat = new Raster(width, 3).paint((x, y) =>
      (x + frame + y * 5) % 11 < 3 ? c.blue[4] : y ? c.blue[2] : c.blue[3],
    );
    scene.draw(moat, 0, 29);
    scene.rect(27, 28, 10, 4, c.earth[3]).rect(27, 28, 10, 1, c.earth[4]).rect(27, 30, 10, 1, c.earth[2]);
  } else if (stage >= 21)
    scene.shape(
      [
        [29, 28],
        [35, 28],
        [39, 32],
        [25, 32],
      ],
      c.sand[2],
    );
  if (stage >= 48) {
    const swan = pixels("gw...\n.w.ww\n.wwww", { w: white, g: c.gold[2] });
    scene.draw(swan, 6 + [0, 0, 1, 1, 2, 2, 1, 1][frame], 27);
  }
}

const tent = pixels(
  `
....r....
...rRr...
..rrRRr..
.rrrkRRr.
rrrkkkRRr`,
  { r: c.red[3], R: c.red[2], k: ink },
);

/** Draws the builders' camp of the first stages: a fire, a tent, wood and stones. */
function camp({ stage, frame, scene }: Site): void {
  if (stage < 12) {
    scene.draw(pixels("ddddd\n.d.d.", { d: c.earth[2] }), 45, 27).draw(flame(5, 6, frame >> 1), 45, 21);
    const smoke = 18 - (frame % 4) * 2;
    scene.set(48 + (frame % 3), smoke, c.stone[3]).set(47 + (frame % 2), smoke - 4, c.stone[4]);
  }
  if (stage >= 2 && stage < 19) scene.draw(outline(new Raster(11, 7).draw(tent, 1, 1)), 51, 22);
  if (stage >= 3 && stage < 14) {
    const logs = pixels(".lele.\nlelele\ndddddd", { l: c.earth[3], e: c.earth[4], d: c.earth[1] });
    scene.draw(logs, 8, 26);
  }
  if (stage >= 4 && stage < 17) scene.draw(stones(7, 4, "stone", 3, 2, 3), 15, 25);
}

/** Draws the player's castle in one of its 50 stages and 8 frames. Each stage changes something. */
export function castle(stage: number, frame: number): Raster {
  const scene = new Raster(width, 32);
  const site = { stage, frame, scene };
  if (stage >= 50) {
    for (let n = 0; n < 16; n++) {
      const turn = ((n + frame / 8) / 16) * Math.PI * 2;
      scene.line(
        32 + 15 * Math.cos(turn),
        13 + 11 * Math.sin(turn),
        32 + 29 * Math.cos(turn),
        13 + 13 * Math.sin(turn),
        n % 2 ? c.gold[4] : c.gold[3],
      );
    }
  }
  if (stage < 23) scene.draw(fir, 57, 10).draw(oak, 1, 9);
  else scene.draw(fir, 55, 10).draw(oak, -4, 9);

  hall(site, 10, 36, "blue");
  hall(site, 40, 38, "forest");
  raise(site, 20, 4, 19, [43, 43, 43, 46], "purple");
  raise(site, 40, 4, 19, [44, 44, 44, 46], "purple");
  // The main tower, with a narrow tower behind it that is added later.
  raise(site, 30, 4, 23, [40, 40, 41, 42], "gold", "red");
  raise(site, 26, 12, stage < 25 ? 13 : 17, [5, 8, 99, 10]);
  curtain(site, 16, 12, 8, 11, 12);
  curtain(site, 36, 12, 8, 13, 14);
  raise(site, 12, 6, 12, [15, 16, 17, 24]);
  raise(site, 46, 6, 12, [18, 19, 20, 24]);
  curtain(site, 5, 7, 7, 27, 27);
  raise(site, 3, 5, 9, [28, 28, 29, 47], "teal");
  curtain(site, 52, 7, 7, 30, 30);
  raise(site, 56, 5, 9, [31, 31, 32, 47], "teal");
  if (stage >= 9) scene.draw(gate(4, 6, c.earth[0]), 30, ground - 6);
  if (stage >= 21) {
    const house = new Raster(14, 13).draw(tower(10, 9), 1, 1);
    scene.draw(outline(house), 25, ground - 12).draw(gate(6, 7, c.earth[0]), 29, ground - 7);
  }
  if (stage >= 22)
    scene.draw(
      new Raster(4, 4).paint((x, y) => (x % 2 === 0 || y === 2 ? c.earth[3] : 0)),
      30,
      ground - 6,
    );
  if (stage >= 26)
    for (const x of [27, 36]) scene.draw(pane(1, 2, frame !== 3, c.stone[1]), x - 1, ground - 15);
  if (stage >= 34) {
    const banner = pixels("rgr\nrrr\nr.r", { r: c.red[2], g: c.gold[3] });
    for (const x of [19, 42]) scene.draw(banner, x, ground - 6);
  }
  if (stage >= 35)
    for (const x of [23, 38])
      scene.draw(flame(3, 4, (frame + x) & 3), x, ground - 9).set(x + 1, ground - 5, c.earth[1]);
  meadow(site);
  camp(site);
  if (stage >= 45)
    for (const [x, petal] of [
      [18, c.pink[3]],
      [41, c.gold[3]],
    ] as const)
      scene
        .draw(bush, x, 23)
        .set(x + 3, 25, petal)
        .set(x + 6, 24, petal)
        .set(x + 5, 27, petal);
  if (stage >= 49) {
    const bird = [pixels("w.w\n.w.", { w: white }), pixels("...\nwww", { w: white })][frame & 1];
    scene.draw(bird, 4 + frame * 2, 5 - (frame >> 2)).draw(bird, 50 - frame, 2 + (frame >> 2));
  }
  return scene;
}
