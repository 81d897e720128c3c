import { stuff } from "../../data/stuff";

const day = 86400;

/** Item names that take no article, such as "boots" and "bread". */
const withoutArticle = new Set(
  Object.entries(stuff).flatMap(([type, { plural, display }]) => (plural ? [display || type] : [])),
);

/** Returns a number with its noun, such as "1 coin" or "2 geese". */
export function plural(amount: number | string, noun: string, plural?: string): string {
  return `${amount} ${Number(amount) === 1 ? noun : (plural ?? `${noun}s`)}`;
}

/** Returns the noun with "a" or "an", depending only on its first letter. */
export function aAnDo(noun: string): string {
  return `${/^[aeiou]/.test(noun) ? "an" : "a"} ${noun}`;
}

/**
 * Returns the name of an item with its article, such as "a sword" or "an egg". Names like "boots" and "bread" get no
 * article.
 */
export function aThing(name: string): string {
  return withoutArticle.has(name) ? name : aAnDo(name);
}

/** Returns the right verb form for an item: `many` for plural names like "boots", `one` for all others. */
export function verbOf<Verb extends string>(name: string, one: Verb, many: Verb): Verb {
  return withoutArticle.has(name) && /(s|dice)$/.test(name) ? many : one;
}

export function ucfirst(string: string): string {
  return string.charAt(0).toUpperCase() + string.slice(1);
}

/** Formats a duration in seconds. From two days on, only the days are shown. */
export function temporalString(num?: number | null, ignoreSeconds?: boolean | number): string {
  return wholeSeconds(num) < 2 * day ? timeString(num, ignoreSeconds) : dateString(num);
}

/** Formats a duration in seconds as whole days, such as "17 days" or "2y 40d". */
export function dateString(num?: number | null): string {
  const days = Math.floor(wholeSeconds(num) / day);
  if (days <= 0) return "0 days";
  if (days < 365) return plural(days, "day");
  return `${Math.floor(days / 365)}y ${days % 365}d`;
}

/** Formats a duration in seconds, such as "59 seconds" or "1h 1m 1s". Minutes are left out if there are none. */
export function timeString(num?: number | null, ignoreSeconds?: boolean | number): string {
  const seconds = wholeSeconds(num);
  if (seconds <= 0) return "0 seconds";
  if (seconds < 60) return plural(seconds, "second");
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor((seconds % 3600) / 60);
  const parts: string[] = [];
  if (hours) parts.push(`${hours}h`);
  if (minutes) parts.push(`${minutes}m`);
  if (!ignoreSeconds) parts.push(`${seconds % 60}s`);
  return parts.join(" ");
}

/** Rounds a number of seconds down. Missing and invalid values count as 0. */
function wholeSeconds(num?: number | null): number {
  return Math.floor(Number(num)) || 0;
}

/** Functions that the page makes global, so that they can be used in the browser's console. */
export const consoleHelpers = { plural, aAnDo, ucfirst, temporalString, dateString, timeString };
