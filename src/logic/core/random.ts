import { globals } from "../../globals";
import { prng } from "../run";
import { note, talk } from "./console";

/** One counted draw, as the ledger keeps it. */
export interface Draw {
  count: number;
  reason: string;
  value: number;
}

/**
 * The one source of every choice that changes the game. It walks a list of numbers and counts its
 * draws, so the same inputs repeat the same game. The number and the order of draws are the format
 * of every stored game.
 */
export class Random {
  /** Index of the last number drawn: one less than the draws so far. The server checks it with the score. */
  useCount = -1;
  ARCount = -1;
  shuffleCount = -1;
  /** Set it to a list to record every draw: two runs that drift apart then differ in one line. */
  ledger: Draw[] | null = null;
  private readonly values: number[];

  constructor(
    readonly seed: number,
    readonly numbers: readonly (string | number)[],
  ) {
    this.values = numbers.map(Number);
    note("prng setting seed to", seed);
    note("prng setting first number", numbers[0]);
  }

  /** True while someone reads the reasons; otherwise nobody needs to build them. */
  get heard(): boolean {
    return talk.on || this.ledger !== null;
  }

  /** The next number of the list, which starts again after its last one. The reason only labels the draw. */
  nextFloat(reason?: string): number {
    const at = ++this.useCount % this.values.length;
    const value = this.values[at] as number;
    this.ledger?.push({ count: this.useCount, reason: reason || "unknown", value });
    if (talk.on && reason !== "omit" && (this.useCount % 10 === 0 || globals.DEBUGPRNGLOGS)) {
      note(`prng ${this.seed} req ${this.numbers[at]} ${this.useCount}, for: ${reason || "unknown"}`);
    }
    return value;
  }

  /** For what is only seen or heard: it never touches the game. */
  nextFloatExternal(): number {
    return Math.random();
  }
}

/**
 * One element. An empty list gives null and uses up a draw all the same: as with `options[0]`, the type leaves it to
 * the caller to know.
 */
export function arrayRand<T>(options: T[], remove?: boolean | number, reason?: string): T {
  prng.ARCount++;
  const label = prng.heard
    ? `*arrayRand ${prng.ARCount}* length: ${options.length} ${reason || " no reason"}`
    : undefined;
  return arrayRandInternal(options, remove, prng.nextFloat(label));
}

/** The same pick for what is only seen or heard. */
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

/** Reorders the list in place, with one draw an element: the last, which can't move anything, included. */
export function shuffle<T>(array: T[], reason?: string): T[] {
  prng.shuffleCount++;
  const label = prng.heard
    ? `*shuffle ${prng.shuffleCount}* length: ${array.length} ${reason || "no reason"}`
    : undefined;
  return shuffleBy(array, () => prng.nextFloat(label));
}

/** The same for what is only seen or heard. */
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

/** Says whether the later of two elements moves ahead of the earlier one: when positive or true. */
export type Comparison<T> = (earlier: T, later: T) => number | boolean;

/** Sorts in place; equals come out in random order, decided by one draw an element. */
export function deterministicSort<T>(points: T[], cmp: Comparison<T>): T[] {
  return mergeSort(shuffle(points, "deterministicSort pre-shuffle"), cmp);
}

/**
 * Sorts in place and keeps the order of equals. Some comparisons answer only yes or no, and what
 * they give depends on the way of sorting, so the engine's own sort won't do.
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
 * Picks a key. The sum is tested before the key's own weight is added, so each key comes up with
 * the weight of the key before it. Stored games count on these chances.
 */
export function pickWeighted<K extends string>(weights: Partial<Record<K, number>>): K | undefined {
  const names = Object.keys(weights) as K[];
  let total = 0;
  for (const name of names) total += weights[name] as number;
  const label = prng.heard ? `pickWeighted weights ${JSON.stringify(weights)}` : undefined;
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

/** The list that the game server hands out for a seed, for games that start offline. */
export function offlineSeedNumberList(seed: number): string[] {
  let state = seed % modulus;
  if (state <= 0) state += modulus - 1;
  return Array.from({ length: 1000 }, () => {
    state = (state * 16807) % modulus;
    return ((state - 1) / (modulus - 1)).toPrecision(12);
  });
}
