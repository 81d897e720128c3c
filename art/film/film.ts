import type { Raster } from "../kit/raster";
import { evening, resolve, yard } from "./home";
import { after, glance, vista } from "./horizon";
import { climbing, fight, leaving, onward } from "./road";
import { lost, rising, taken } from "./shadow";

/**
 * Each shot, and the moment at which the next one takes over. They are cut to the score, "score01": a bar lasts 2.4
 * seconds, a beat 0.6, and the drum strikes on what happens.
 */
const shots: [shot: (time: number) => Raster, until: number][] = [
  [yard, 4.8],
  [evening, 9.6],
  [rising, 12],
  [taken, 14.4],
  [lost, 16.8],
  [resolve, 19.2],
  [leaving, 21.6],
  [fight, 24],
  [climbing, 26.4],
  [onward, 28.8],
  [vista, 30.9],
  [glance, 32.4],
  [after, 34.4],
];

export const side = 180;
export const seconds = 34.4;
export const rate = 30;

export function frameAt(time: number): Raster {
  const n = shots.findIndex(([, until]) => time < until - 1e-6);
  const [shot] = shots[n];
  return shot(time - (n ? shots[n - 1][1] : 0));
}
