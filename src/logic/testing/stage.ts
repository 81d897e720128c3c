import { offlineSeedNumberList, Random } from "../core/random";
import type { Log } from "../log/log";
import type { Plot } from "../plot/plot";
import { setRun } from "../run";
import type { Hero } from "../soul/hero";

export interface Call {
  name: string;
  args: unknown[];
}

/** Creates a fake object with the given properties. All its other methods only add their calls to `calls`. */
export function standIn<T extends object>(own: Partial<T> = {}, calls: Call[] = []): T {
  const idle =
    (name: string) =>
    (...args: unknown[]) => {
      calls.push({ name, args });
    };
  return new Proxy(own as T, {
    get: (target, key) => (key in target ? Reflect.get(target, key) : idle(String(key))),
  });
}

export interface Cast {
  seed?: number;
  numbers?: number[];
  log?: Partial<Log>;
  plot?: Partial<Plot>;
  player?: Partial<Hero>;
}

/**
 * Sets up a game with fake parts, so that a test needs to create only the parts that it checks. Returns the calls to
 * the log and the source of random numbers.
 */
export function stage({ seed = 42, numbers, log, plot, player }: Cast = {}): {
  logCalls: Call[];
  prng: Random;
} {
  const logCalls: Call[] = [];
  const prng = new Random(seed, numbers ?? offlineSeedNumberList(seed));
  setRun({
    prng,
    log: standIn<Log>({ silent: false, ...log }, logCalls),
    plot: standIn<Plot>({
      level: () => 1,
      time: () => 0,
      actionCount: 0,
      quests: {},
      readScrolls: new Map(),
      ...plot,
    }),
    player: standIn<Hero>({
      pos: null as never,
      tile: null as never,
      steed: null,
      hallucinate: false,
      extraTurns: 0,
      sins: {},
      ...player,
    }),
  });
  return { logCalls, prng };
}
