import { type TerrainName, terrain } from "../../data/terrain";
import type { Pos } from "./pos";

/** Lists are walked by index, records by whole-number keys first and then as they were written. */
type Collection<T> = readonly T[] | Readonly<Record<string, T>>;

type Missing = null | undefined;

const isList = (value: unknown): value is unknown[] => Array.isArray(value);

function elements<T>(options: Collection<T>): readonly T[] {
  return isList(options) ? (options as readonly T[]) : Object.values(options as Record<string, T>);
}

/** The record's own keys, unsorted: sort them as text where their order decides an outcome. */
export function keys<T extends object>(obj: T | Missing): Extract<keyof T, string>[] {
  return (obj ? Object.keys(obj) : []) as Extract<keyof T, string>[];
}

export function size(obj: object | Missing): number {
  return obj ? Object.keys(obj).length : 0;
}

/** The elements that pass. With `notEmpty`, when none does: the very list that was given. */
export function filter<T, S extends T>(options: T[], criteria: (option: T) => option is S): S[];
export function filter<T>(options: T[], criteria: (option: T) => unknown, notEmpty?: boolean | number): T[];
export function filter<T>(options: Readonly<Record<string, T>>, criteria: (option: T) => unknown): T[];
export function filter<T>(
  options: Collection<T>,
  criteria: (option: T) => unknown,
  notEmpty?: boolean | number,
): T[] {
  const kept: T[] = [];
  for (const option of elements(options)) if (criteria(option)) kept.push(option);
  return notEmpty && !kept.length ? (options as T[]) : kept;
}

export function any<T>(options: Collection<T>, criteria: (option: T) => unknown): boolean {
  return elements(options).some((option) => criteria(option));
}

/**
 * The options with the best score: the lowest, or the highest with `higherBetter`. A best score of
 * 0 or false counts as none yet, so whatever follows it wins. Beasts choose their steps this way.
 */
export function refine<T>(
  options: T[],
  criteria: (option: T) => number | boolean,
  higherBetter?: boolean | number,
): T[] {
  let best: T[] = [];
  let record: number | boolean = 0;
  for (const option of options) {
    const score = criteria(option);
    if (!record || (higherBetter ? score > record : score < record)) {
      best = [option];
      record = score;
    } else if (score === record) best.push(option);
  }
  return best.length ? best : options;
}

/** A shallow copy of a plain record or list; anything else comes back as it is. */
export function clone<T>(obj: T): T {
  if (!obj || typeof obj !== "object") return obj;
  return (isList(obj) ? obj.slice() : { ...obj }) as T;
}

/** A plain record of every entry, the inherited ones too. */
export function shallow<T extends object>(ob: T): T {
  const copy = {} as T;
  for (const key in ob) copy[key] = ob[key];
  return copy;
}

/** Whether an element equals the needle, or satisfies the criteria with it. Never finds 0 or "". */
export function contains<T, N = T>(
  arr: Collection<T> | Missing,
  needle: N | Missing,
  criteria: (element: T, needle: N) => unknown = (element, sought) => (element as unknown) === sought,
): boolean {
  return !!arr && !!needle && elements(arr).some((element) => criteria(element, needle));
}

/** A set: every element as a key with the value 1. */
export function hashify(arr: readonly (string | number)[]): Record<string, 1> {
  const set: Record<string, 1> = {};
  for (const element of arr) set[element] = 1;
  return set;
}

/** Follows the keys into nested records; null as soon as a step, the last included, counts as false. */
export function checkArrayValue<T = unknown>(arr: unknown, keys: readonly (string | number)[]): T | null {
  let value = arr;
  for (const key of keys) {
    if (!value) return null;
    value = (value as Record<string, unknown>)[key];
  }
  return (value as T) || null;
}

export function compareArrays(array1: unknown, array2: unknown): boolean {
  return (
    isList(array1) &&
    isList(array2) &&
    array1.length === array2.length &&
    array1.every((element, index) => element === array2[index])
  );
}

export function xor(a: unknown, b: unknown): boolean {
  return !a !== !b;
}

export function xnor(a: unknown, b: unknown): boolean {
  return !a === !b;
}

interface Placed {
  map: { id: number } | null;
  pos: Pos | null;
}

/** Whether two souls stand on one map, next to each other or on the same square. */
export function lovers(soul1: Placed | Missing, soul2: Placed | Missing): boolean {
  if (!soul1?.map || !soul2?.map || !soul1.pos || !soul2.pos) return false;
  return soul1.map.id === soul2.map.id && soul1.pos.adjacent(soul2.pos) === 1;
}

/** The natural terrains in text order: what a land can be made of. */
export function getTerrainTypes(): TerrainName[] {
  return keys(terrain)
    .filter((type) => terrain[type].special === undefined)
    .sort();
}

/** The remainder takes the sign of the dividend, so the result may be negative. */
export function gcd(a: number, b: number): number {
  return b ? gcd(b, a % b) : a;
}

function posArray(
  pos: Pos,
  radius: number,
  innerRadius: number,
  distance: (from: Pos, to: Pos) => number,
): Pos[] {
  const kept: Pos[] = [];
  for (let i = -radius; i <= radius; i++) {
    for (let j = -radius; j <= radius; j++) {
      const at = pos.newOffset(i, j);
      const away = distance(pos, at);
      if (innerRadius <= away && away <= radius) kept.push(at);
    }
  }
  return kept;
}

/** A disc, or a ring with `innerRadius`. All three builders go row by row. */
export function getCirclePosArray(pos: Pos, radius: number, innerRadius = 0): Pos[] {
  return posArray(pos, radius, innerRadius, (from, to) => from.distanceExact(to));
}

export function getDiamondPosArray(pos: Pos, radius: number, innerRadius = 0): Pos[] {
  return posArray(pos, radius, innerRadius, (from, to) => from.distanceCity(to));
}

export function getSquarePosArray(pos: Pos, radius: number, innerRadius = 0): Pos[] {
  return posArray(pos, radius, innerRadius, (from, to) => from.distanceMoves(to));
}

/** For the console of a page, on its global object. */
export const published = { filter, size, clone, compareArrays };
