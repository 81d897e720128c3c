import { expect, test } from "vitest";
import { Log } from "./log";

test("setting a once-only flag returns true only the first time, and checking a flag doesn't set it", () => {
  const log = new Log();
  expect(log.onetime("door", true)).toBe(false);
  expect([log.onetime("door"), log.onetime("door"), log.onetime("door", true)]).toEqual([true, false, true]);
  expect(log.onetut("door")).toBe(true);
});

test("the analytics of a game add up nested counters, and keep other values in a separate record", () => {
  const log = new Log();
  log.analyticInc("kills", "rat");
  log.analyticInc("kills", "rat");
  log.analyticInc("kills", "all");
  log.analyticInc("uniqueCaveDepth", 3);
  log.analyticInc("eat");
  log.analyticIncBy("score", 12.5);
  log.analyticIncBy(7);
  log.analytic("questOrder", "farm", 2);
  log.analytic("questOrder", "farm", 3);
  log.analytic("alone");
  expect(log.analytics).toEqual({
    absolute: { questOrder: { farm: 3 } },
    kills: { rat: 2, all: 1 },
    uniqueCaveDepth: { 3: 1 },
    eat: 1,
    score: 12.5,
  });
});

test("the log returns each achievement only once, and a replay earns none", () => {
  const log = new Log(true);
  log.achievement("Capital");
  log.replayOnly = false;
  log.achievement("TrueHero", 1);
  expect(log.consumeAchievements()).toEqual([{ name: "TrueHero", increment: 1 }]);
  expect(log.consumeAchievements()).toEqual([]);
});
