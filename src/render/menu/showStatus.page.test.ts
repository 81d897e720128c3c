import { Sprite } from "pixi.js";
import { afterEach, expect, test, vi } from "vitest";
import { collect, screenParts, tapOn, textsIn, touch } from "../testing/widget";
import { storage } from "./account";
import { ShowStatus } from "./showStatus";

const screens = screenParts();
const { scene, assetManager: assets } = screens;
const status = screens.get(ShowStatus);

afterEach(() => {
  localStorage.clear();
  vi.useRealTimers();
});

test("in the status menu, the player can look at all earlier stages of the castle", () => {
  vi.useFakeTimers();
  storage.setJson("userHero", { heroes: {} });
  // The player has 1.3 percent of all medals, which gives stage 4 of the castle.
  screens.show(ShowStatus, [4, 300]);
  const [castle, zoomIn, zoomOut] = status.root.children.filter((node) => node instanceof Sprite);
  const shows = (...entries: string[]) => {
    const [entry, state, ...buttons] = entries;
    expect(castle.texture).toBe(assets.getTexture(entry, state));
    expect([zoomIn.texture, zoomOut.texture]).toEqual(
      buttons.map((name) => assets.getTexture(`${name}_button`)),
    );
  };
  shows("castle_stage_4", "f0", "zoomingrey", "zoomout");
  vi.advanceTimersByTime(150);
  touch(zoomIn, "pointerup");
  touch(zoomOut, "pointerup");
  shows("castle_stage_3", "f1", "zoomin", "zoomout");
  for (let step = 0; step < 5; step++) touch(zoomOut, "pointerup");
  vi.advanceTimersByTime(7 * 150);
  shows("castle_stage_1", "f0", "zoomin", "zoomoutgrey");
  touch(zoomIn, "pointerup");
  shows("castle_stage_2", "f0", "zoomin", "zoomout");

  const posted = collect("activateShowStats", "activateWelcome");
  tapOn(scene, "Totals");
  expect([posted.splice(0), vi.getTimerCount()]).toEqual([[["activateShowStats"]], 0]);
  localStorage.clear();
  screens.show(ShowStatus, [0, 300]);
  expect([textsIn(scene)[1], vi.getTimerCount()]).toEqual(["Please log in for status.", 0]);
  status.pressBack();
  expect(posted).toEqual([["activateWelcome"]]);
});
