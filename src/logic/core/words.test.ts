import { expect, test } from "vitest";
import { aAnDo, aThing, dateString, plural, temporalString, timeString, ucfirst, verbOf } from "./words";

const hour = 3600;
const day = 24 * hour;

test.each([
  [plural(1, "coin"), "1 coin"],
  [plural("1", "coin"), "1 coin"],
  [plural(0, "coin"), "0 coins"],
  [plural(1.5, "coin"), "1.5 coins"],
  [plural(2, "goose", "geese"), "2 geese"],
  [aAnDo("egg"), "an egg"],
  [aAnDo("Egg"), "a Egg"],
  [aAnDo("hour"), "a hour"],
  [aThing("egg"), "an egg"],
  [aThing("boots"), "boots"],
  [aThing("plate armor"), "plate armor"],
  [verbOf("cutlass", "was", "were"), "was"],
  [verbOf("boots", "was", "were"), "were"],
  [verbOf("bread", "was", "were"), "was"],
  [ucfirst("red scorpion"), "Red scorpion"],
  [ucfirst(""), ""],
  [timeString(0), "0 seconds"],
  [timeString(undefined), "0 seconds"],
  [timeString(-5), "0 seconds"],
  [timeString(1), "1 second"],
  [timeString(59.9), "59 seconds"],
  [timeString(30, true), "30 seconds"],
  [timeString(60), "1m 0s"],
  [timeString(hour), "1h 0s"],
  [timeString(hour + 61), "1h 1m 1s"],
  [timeString(2 * hour + 60, true), "2h 1m"],
  [dateString(day - 1), "0 days"],
  [dateString(day), "1 day"],
  [dateString(365 * day - 1), "364 days"],
  [dateString(365 * day), "1y 0d"],
  [dateString(770 * day), "2y 40d"],
  [temporalString(2 * day - 1), "47h 59m 59s"],
  [temporalString(2 * day), "2 days"],
  [temporalString(undefined), "0 seconds"],
])('words.ts returned "%s" and should return "%s"', (text, expected) => {
  expect(text).toBe(expected);
});
