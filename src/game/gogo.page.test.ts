import { beforeAll, expect, test, vi } from "vitest";
import type { ClientAudio } from "../audio/clientAudio";
import "../logic/kinds";
import { clientAudio } from "../logic/run";
import { browserPlatform } from "../platform/services";
import type { PixiRender } from "../render/pixiRender";
import { gogo } from "./gogo";

// Starts the app in a window that has no size at first, and changes it again while the page loads.
beforeAll(async () => {
  localStorage.clear();
  const board = document.createElement("div");
  document.body.append(board);
  const width = vi.spyOn(window, "innerWidth", "get").mockReturnValue(0);
  const started = gogo({ ...browserPlatform(), native: true }, board);
  width.mockReturnValue(300);
  dispatchEvent(new Event("resize"));
  await Promise.resolve();
  width.mockRestore();
  await started;
});

test("the game waits until its window has a size, so that it isn't invisible", () => {
  const { pixiRenderGlobal } = window as unknown as { pixiRenderGlobal: PixiRender };
  expect(pixiRenderGlobal.dimensions.MULTIPLIER).toBeGreaterThan(0);
});

test("the game fills a window that has changed while the page was loading", () => {
  const { pixiRenderGlobal } = window as unknown as { pixiRenderGlobal: PixiRender };
  expect(pixiRenderGlobal.WINDOW_WIDTH).toBe(innerWidth);
});

test("in the app, the opening film has music even before the player touches the screen", () => {
  expect((clientAudio as ClientAudio).speaker.voice("score01")).toBeDefined();
});
