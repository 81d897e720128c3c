import type { Raster } from "../kit/raster";
import { evening, resolve, yard } from "./home";
import { after, glance, vista } from "./horizon";
import { climbing, fight, leaving, onward } from "./road";
import { lost, rising, taken } from "./shadow";

/**
 * Each shot and the second at which it ends. The cuts follow the music "score01": a bar takes 2.4 seconds and a beat
 * 0.6.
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
