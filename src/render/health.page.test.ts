import { Container } from "pixi.js";
import { beforeEach, expect, test, vi } from "vitest";
import { hudTutorialData } from "../data/texts/hudTutorialData";
import { helpHelpPopup } from "../data/texts/popups";
import { PixiHealth } from "./health";
import { collect, touch, widgetParts } from "./testing/widget";

let health: PixiHealth;

beforeEach(() => {
  vi.useFakeTimers();
  health = new PixiHealth(...widgetParts());
  health.initialize(new Container());
});

const shown = () => health.heartHalves.filter(({ visible }) => visible).length;

test("a tap or a long press on an icon of the health row opens help about the icon", () => {
  health.setHealth({ helphelp: true, health: 0.5, hpMax: 0.5, enraged: 2, questStatus: "glasses" });
  const posted = collect("showPopup", "tutorial_cutscene");
  const [question, heart, rage, quest] = health.heartHalves;
  const help = (desc: string, key = desc) => [
    "tutorial_cutscene",
    JSON.stringify({ desc, cutscene: hudTutorialData[key] }),
  ];

  touch(heart, "pointerdown");
  vi.advanceTimersByTime(599);
  touch(heart, "pointerup");
  vi.advanceTimersByTime(600);
  expect(posted.splice(0)).toEqual([help("heart")]);

  touch(quest, "pointerdown");
  vi.advanceTimersByTime(600);
  expect(posted.splice(0)).toEqual([help("questStatus", "questStatus_glasses")]);
  touch(rage, "pointerdown");
  touch(rage, "pointerupoutside");
  vi.advanceTimersByTime(600);
  expect(posted).toEqual([]);

  touch(rage, "pointerup");
  touch(question, "pointerup");
  expect(posted).toEqual([help("angry"), ["showPopup", helpHelpPopup]]);
});

test("flashHearts() makes hearts that aren't full blink twice, and another call restarts the blinking", () => {
  health.setHealth({ health: 1.5, hpMax: 2, attack: 1 });
  expect(shown()).toBe(4);
  health.flashHearts();
  vi.advanceTimersByTime(300);
  health.flashHearts();
  const seen = [0, 1, 2, 3, 4].map(() => {
    vi.advanceTimersByTime(200);
    return shown();
  });
  expect(seen).toEqual([2, 4, 2, 4, 4]);
  expect(vi.getTimerCount()).toBe(0);
});
