import { expect, test } from "vitest";
import { aAnDo, aThing, dateString, plural, temporalString, timeString, ucfirst, verbOf } from "./words";

const hour = 3600;
const day = 24 * hour;

test.each([
  ['the number 1 with the noun "coin"', "1 coin", plural(1, "coin")],
  ['the string "1" with the noun "coin"', "1 coin", plural("1", "coin")],
  ['the number 0 with the noun "coin"', "0 coins", plural(0, "coin")],
  ['the number 1.5 with the noun "coin"', "1.5 coins", plural(1.5, "coin")],
  ['the number 2 with the noun "goose" and its plural "geese"', "2 geese", plural(2, "goose", "geese")],
  ['the noun "egg" with an article', "an egg", aAnDo("egg")],
  ['the noun "Egg" with an article', "a Egg", aAnDo("Egg")],
  ['the noun "hour" with an article', "a hour", aAnDo("hour")],
  ['the item name "egg" with an article', "an egg", aThing("egg")],
  ['the plural item name "boots", which takes no article,', "boots", aThing("boots")],
  ['the item name "plate armor", which takes no article,', "plate armor", aThing("plate armor")],
  ['the verb after the item name "cutlass"', "was", verbOf("cutlass", "was", "were")],
  ['the verb after the item name "boots"', "were", verbOf("boots", "was", "were")],
  ['the verb after the item name "bread"', "was", verbOf("bread", "was", "were")],
  ['the name "red scorpion" at the start of a sentence', "Red scorpion", ucfirst("red scorpion")],
  ["an empty string at the start of a sentence", "", ucfirst("")],
  ["a duration of 0 seconds", "0 seconds", timeString(0)],
  ["an unknown duration", "0 seconds", timeString(undefined)],
  ["a duration of -5 seconds", "0 seconds", timeString(-5)],
  ["a duration of 1 second", "1 second", timeString(1)],
  ["a duration of 59.9 seconds", "59 seconds", timeString(59.9)],
  ["a duration of 30 seconds, even in the format without seconds,", "30 seconds", timeString(30, true)],
  ["a duration of 60 seconds", "1m 0s", timeString(60)],
  ["a duration of 3600 seconds", "1h 0s", timeString(hour)],
  ["a duration of 3661 seconds", "1h 1m 1s", timeString(hour + 61)],
  ["a duration of 7260 seconds, in the format without seconds,", "2h 1m", timeString(2 * hour + 60, true)],
  ["one second less than a day, in whole days,", "0 days", dateString(day - 1)],
  ["a duration of 24 hours, in whole days,", "1 day", dateString(day)],
  ["one second less than 365 days, in whole days,", "364 days", dateString(365 * day - 1)],
  ["a duration of 365 days", "1y 0d", dateString(365 * day)],
  ["a duration of 770 days", "2y 40d", dateString(770 * day)],
  ["one second less than two days", "47h 59m 59s", temporalString(2 * day - 1)],
  ["a duration of two days", "2 days", temporalString(2 * day)],
  ["an unknown duration, in seconds or days,", "0 seconds", temporalString(undefined)],
])('%s is written as "%s"', (_, expected, text) => {
  expect(text).toBe(expected);
});
