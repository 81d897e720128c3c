import { globals } from "../../globals";
import { prng } from "../run";
import { consoleOutput, logToConsole } from "./console";

/** An entry of `Random.ledger`: a random number and what the rules used it for. */
export interface Draw {
  count: number;
  reason: string;
  value: number;
}

/**
 * The source of all random numbers that affect the game. It reads them from a fixed list, so that the same inputs
 * always lead to the same game. How many random numbers a rule uses, and in which order, is part of the rules, so
 * changing it needs a new `global_version`.
 */
export class Random {
  /** Number of random numbers used so far, minus 1. The server compares it with the value that a client sends. */
  useCount = -1;
  ARCount = -1;
  shuffleCount = -1;
  /**
   * Set this to an empty list to record every random number that is used. To find out where two games begin to
   * differ, compare their lists.
   */
  ledger: Draw[] | null = null;
  private readonly values: number[];

  constructor(
    readonly seed: number,
    readonly numbers: readonly (string | number)[],
  ) {
    this.values = numbers.map(Number);
    logToConsole("prng setting seed to", seed);
    logToConsole("prng setting first number", numbers[0]);
  }

  /**
   * True if the game logs or records what each random number is used for. Check this before you build a long reason
   * text.
   */
  get recordsReasons(): boolean {
    return consoleOutput.on || this.ledger !== null;
  }

  /**
   * Returns the next random number. After the last one, the list starts again. `reason` is only a label for the log.
   */
  nextFloat(reason?: string): number {
    const at = ++this.useCount % this.values.length;
    const value = this.values[at] as number;
    this.ledger?.push({ count: this.useCount, reason: reason || "unknown", value });
    if (consoleOutput.on && reason !== "omit" && (this.useCount % 10 === 0 || globals.DEBUGPRNGLOGS)) {
      logToConsole(`prng ${this.seed} req ${this.numbers[at]} ${this.useCount}, for: ${reason || "unknown"}`);
    }
    return value;
  }

  /**
   * Returns a random number for pictures and sounds. Never use it in a rule, because a replay would get a different
   * number.
   */
  nextFloatExternal(): number {
    return Math.random();
  }
}

/**
 * Returns a random element. For an empty list it returns null, although the return type doesn't say so, and still
 * uses a random number.
 */
export function arrayRand<T>(options: T[], remove?: boolean | number, reason?: string): T {
  prng.ARCount++;
  const label = prng.recordsReasons
    ? `*arrayRand ${prng.ARCount}* length: ${options.length} ${reason || " no reason"}`
    : undefined;
  return arrayRandInternal(options, remove, prng.nextFloat(label));
}

/**
 * Like `arrayRand`, but for pictures, sounds and texts. Never use it in a rule, because a replay would pick a
 * different element.
 */
export function arrayRandExternal<T>(options: T[], remove?: boolean | number): T {
  return arrayRandInternal(options, remove, Math.random());
}

export function arrayRandInternal<T>(options: T[], remove: boolean | number | undefined, f: number): T {
  if (!options.length) return null as T;
  const index = Math.floor(f * options.length);
  const pick = options[index];
  if (remove) options.splice(index, 1);
  return pick;
}

/**
 * Shuffles the list in place. Uses one random number per element, even for the last one, which can't move any more.
 */
export function shuffle<T>(array: T[], reason?: string): T[] {
  prng.shuffleCount++;
  const label = prng.recordsReasons
    ? `*shuffle ${prng.shuffleCount}* length: ${array.length} ${reason || "no reason"}`
    : undefined;
  return shuffleBy(array, () => prng.nextFloat(label));
}

/**
 * Like `shuffle`, but only for pictures and sounds. Never use it in a rule, because a replay would get a different
 * order.
 */
export function shuffleExternal<T>(array: T[]): T[] {
  return shuffleBy(array, Math.random);
}

function shuffleBy<T>(array: T[], draw: () => number): T[] {
  for (let left = array.length; left > 0; left--) {
    const pick = Math.floor(draw() * left);
    const last = array[left - 1] as T;
    array[left - 1] = array[pick] as T;
    array[pick] = last;
  }
  return array;
}

/** Compares two elements. A positive number or true moves the later one ahead of the earlier one. */
export type Comparison<T> = (earlier: T, later: T) => number | boolean;

/** Sorts the list in place. Equal elements end up in random order, which uses one random number per element. */
export function deterministicSort<T>(points: T[], cmp: Comparison<T>): T[] {
  return mergeSort(shuffle(points, "deterministicSort pre-shuffle"), cmp);
}

/**
 * Sorts the list in place and keeps the order of equal elements. Some comparisons return only true or false, so the
 * result depends on the algorithm. The built-in `sort` could give different results in different browsers.
 */
export function mergeSort<T>(list: T[], cmp: Comparison<T>): T[] {
  const { length } = list;
  let from = list.slice();
  let to = list.slice();
  for (let width = 1; width < length; width *= 2) {
    for (let start = 0; start < length; start += 2 * width) {
      const middle = Math.min(start + width, length);
      const end = Math.min(start + 2 * width, length);
      let left = start;
      let right = middle;
      for (let at = start; at < end; at++) {
        const takeRight =
          left >= middle || (right < end && (cmp(from[left] as T, from[right] as T) as number) > 0);
        to[at] = from[takeRight ? right++ : left++] as T;
      }
    }
    [from, to] = [to, from];
  }
  for (let at = 0; at < length; at++) list[at] = from[at] as T;
  return list;
}

/**
 * Returns a random key. The weights are shifted: each key has the weight of the key before it in alphabetical order.
 * The first key has the weight 1, and the last one gets the rest. This is part of the rules, so changing it needs a
 * new `global_version`.
 */
export function pickWeighted<K extends string>(weights: Partial<Record<K, number>>): K | undefined {
  const names = Object.keys(weights) as K[];
  let total = 0;
  for (const name of names) total += weights[name] as number;
  const label = prng.recordsReasons ? `pickWeighted weights ${JSON.stringify(weights)}` : undefined;
  const reach = Math.floor(prng.nextFloat(label) * total);

  let pick: K | undefined;
  let sum = 0;
  for (const name of names.sort()) {
    const weight = weights[name];
    if (!weight) continue;
    pick = name;
    if (sum >= reach) return pick;
    sum += weight;
  }
  return pick;
}

const modulus = 2147483647;

/**
 * Returns the random numbers for a game that starts offline. The game server uses the same list for the same seed.
 */
export function offlineSeedNumberList(seed: number): string[] {
  let state = seed % modulus;
  if (state <= 0) state += modulus - 1;
  return Array.from({ length: 1000 }, () => {
    state = (state * 16807) % modulus;
    return ((state - 1) / (modulus - 1)).toPrecision(12);
  });
}
