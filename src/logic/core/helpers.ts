// This folder holds the tools that all rules use: positions and grids, random numbers, path search, and texts.
import { type TerrainName, terrain } from "../../data/terrain";
import type { Pos } from "./pos";

/**
 * A list or a record. Records are read like `Object.values`: whole-number keys first, the others in the order in
 * which they were added.
 */
type Collection<T> = readonly T[] | Readonly<Record<string, T>>;

type Missing = null | undefined;

const isList = (value: unknown): value is unknown[] => Array.isArray(value);

function elements<T>(options: Collection<T>): readonly T[] {
  return isList(options) ? (options as readonly T[]) : Object.values(options as Record<string, T>);
}

/** Returns the object's own keys, unsorted. */
export function keys<T extends object>(obj: T | Missing): Extract<keyof T, string>[] {
  return (obj ? Object.keys(obj) : []) as Extract<keyof T, string>[];
}

export function size(obj: object | Missing): number {
  return obj ? Object.keys(obj).length : 0;
}

/** Returns the elements that pass the test. With `notEmpty`, returns `options` itself if none of them passes. */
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
 * Returns the options with the best score: the lowest, or the highest with `higherBetter`. Beasts choose their steps
 * with this. A best score of 0 or false is always replaced by the next score, even by a worse one.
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

/** Returns a shallow copy of a plain object or list. Other values are returned unchanged. */
export function clone<T>(obj: T): T {
  if (!obj || typeof obj !== "object") return obj;
  return (isList(obj) ? obj.slice() : { ...obj }) as T;
}

/** Returns a plain object with all enumerable properties of `ob`, including inherited ones. */
export function shallow<T extends object>(ob: T): T {
  const copy = {} as T;
  for (const key in ob) copy[key] = ob[key];
  return copy;
}

/**
 * Whether any element matches `needle`. By default, it must be equal to `needle`. Never finds 0 or an empty string.
 */
export function contains<T, N = T>(
  arr: Collection<T> | Missing,
  needle: N | Missing,
  criteria: (element: T, needle: N) => unknown = (element, sought) => (element as unknown) === sought,
): boolean {
  return !!arr && !!needle && elements(arr).some((element) => criteria(element, needle));
}

/** Turns a list into a record with each element as a key and 1 as its value. */
export function hashify(arr: readonly (string | number)[]): Record<string, 1> {
  const set: Record<string, 1> = {};
  for (const element of arr) set[element] = 1;
  return set;
}

/**
 * Reads a value from nested records, following the list of keys. Returns null if the value, or any record on the way,
 * is falsy.
 */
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

/** Whether two souls are on the same map and at most one square apart. */
export function lovers(soul1: Placed | Missing, soul2: Placed | Missing): boolean {
  if (!soul1?.map || !soul2?.map || !soul1.pos || !soul2.pos) return false;
  return soul1.map.id === soul2.map.id && soul1.pos.adjacent(soul2.pos) === 1;
}

/** Returns the names of all natural terrain types in alphabetical order. */
export function getTerrainTypes(): TerrainName[] {
  return keys(terrain)
    .filter((type) => terrain[type].special === undefined)
    .sort();
}

/** Returns the greatest common divisor. It can be negative if one of the numbers is negative. */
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

/** Returns the squares within a circle, row by row. With `innerRadius`, the circle becomes a ring. */
export function getCirclePosArray(pos: Pos, radius: number, innerRadius = 0): Pos[] {
  return posArray(pos, radius, innerRadius, (from, to) => from.distanceExact(to));
}

export function getDiamondPosArray(pos: Pos, radius: number, innerRadius = 0): Pos[] {
  return posArray(pos, radius, innerRadius, (from, to) => from.distanceCity(to));
}

export function getSquarePosArray(pos: Pos, radius: number, innerRadius = 0): Pos[] {
  return posArray(pos, radius, innerRadius, (from, to) => from.distanceMoves(to));
}

/** Functions that the page makes global, so that they can be used in the browser's console. */
export const consoleHelpers = { filter, size, clone, compareArrays };
