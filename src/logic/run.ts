import type { Random } from "./core/random";
import type { Log } from "./log/log";
import type { Plot } from "./plot/plot";
import type { Hero } from "./soul/hero";
import type { World } from "./world/world";

/**
 * The game in progress. Rules import these live bindings and read them; only the
 * engine's start and the controller's teardown write them, through `setRun` and `endRun`.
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

/** Drops the finished game. Nothing may read the bindings until the next start. */
export function endRun(): void {
  const none = undefined as never;
  prng = none;
  log = none;
  world = none;
  plot = none;
  player = none;
}
