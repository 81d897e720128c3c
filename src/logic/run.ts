import type { Random } from "./core/random";
import type { Log } from "./log/log";
import type { Plot } from "./plot/plot";
import type { Hero } from "./soul/hero";
import type { World } from "./world/world";

/**
 * The parts of the current game, which the rules import and read. The start and the end of a game change them, with
 * `setRun` and `endRun`.
 */
export let prng: Random;
export let log: Log;
export let world: World;
export let plot: Plot;
export let player: Hero;

export { clientAudio, setSound } from "./core/sound";

export interface Run {
  prng: Random;
  log: Log;
  world: World;
  plot: Plot;
  player: Hero;
}

export function setRun(part: Partial<Run>): void {
  if (part.prng) prng = part.prng;
  if (part.log) log = part.log;
  if (part.world) world = part.world;
  if (part.plot) plot = part.plot;
  if (part.player) player = part.player;
}

/** Removes the current game. The variables above are undefined until the next game starts. */
export function endRun(): void {
  const none = undefined as never;
  prng = none;
  log = none;
  world = none;
  plot = none;
  player = none;
}
