import { stuff } from "../../data/stuff";

const day = 86400;

/** The names that take no article: "boots", "bread". */
const bare = new Set(
  Object.entries(stuff).flatMap(([type, { plural, display }]) => (plural ? [display || type] : [])),
);

/** A count with its noun: "1 coin", "3 coins", "2 geese". */
export function plural(amount: number | string, noun: string, plural?: string): string {
  return `${amount} ${Number(amount) === 1 ? noun : (plural ?? `${noun}s`)}`;
}

/** The noun with "a" or "an", decided by its first letter alone. */
export function aAnDo(noun: string): string {
  return `${/^[aeiou]/.test(noun) ? "an" : "a"} ${noun}`;
}

/** A thing as a sentence first names it: "a sword", "an egg", but "boots" and "bread". */
export function aThing(name: string): string {
  return bare.has(name) ? name : aAnDo(name);
}

/** The verb that goes with a thing: boots were stolen, bread was. */
export function verbOf<Verb extends string>(name: string, one: Verb, many: Verb): Verb {
  return bare.has(name) && /(s|dice)$/.test(name) ? many : one;
}

export function ucfirst(string: string): string {
  return string.charAt(0).toUpperCase() + string.slice(1);
}

/** A duration in seconds: to the second below two days, in days from there on. */
export function temporalString(num?: number | null, ignoreSeconds?: boolean | number): string {
  return wholeSeconds(num) < 2 * day ? timeString(num, ignoreSeconds) : dateString(num);
}

/** The whole days of a duration in seconds: "17 days", "2y 40d". */
export function dateString(num?: number | null): string {
  const days = Math.floor(wholeSeconds(num) / day);
  if (days <= 0) return "0 days";
  if (days < 365) return plural(days, "day");
  return `${Math.floor(days / 365)}y ${days % 365}d`;
}

/** A duration in seconds: "59 seconds", "1m 0s", "1h 1m 1s". Minutes are left out when there are none. */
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

/** What is missing or no number counts as no time at all. */
function wholeSeconds(num?: number | null): number {
  return Math.floor(Number(num)) || 0;
}

/** For the console of a page, on its global object. */
export const published = { plural, aAnDo, ucfirst, temporalString, dateString, timeString };
