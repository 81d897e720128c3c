import type { CDPSession, Page } from "playwright";
import type { Game } from "../../src/game/game";
import type { MyStorage } from "../../src/game/storage";
import "../../src/logic/kinds";
import type { GameSound } from "../../src/logic/core/sound";
import { finishGame } from "../../src/logic/testing/play";
import type { PixiRender } from "../../src/render/pixiRender";
import type { Figure } from "../figure";
import { openBuiltPage } from "../page";

/** How many times slower than this machine the simulated phone is. */
const phoneSlowdown = 4;

type Screen = Pick<PixiRender, "busy" | "dimensions" | "welcomeActive" | "hideDemoStarters">;

declare const game: Game | undefined;
declare const clientAudio: GameSound;
declare const myStorage: MyStorage;
declare const global_version: string;
declare const pixiRenderGlobal: Screen & { assetManager: { sheets: Map<string, { resource?: unknown }> } };
/** Time in ms that the page spent on each frame while the game was animating, by the frame's time stamp. */
declare const frameTimes: Map<number, number>;

const stopwatch = `
  const frameTimes = (window.frameTimes = new Map()), request = requestAnimationFrame;
  window.requestAnimationFrame = (draw) => request((time) => {
    const playing = window.pixiRenderGlobal?.busy, begun = performance.now();
    draw(time);
    if (playing) frameTimes.set(time, (frameTimes.get(time) ?? 0) + performance.now() - begun);
  });`;

/**
 * Reloads the page, and returns the time in ms until the main menu shows all its pictures, which are already in the
 * browser's cache.
 */
async function open(page: Page): Promise<number> {
  await page.evaluate(() => {
    localStorage.clear();
    // The settings of a player who has already seen the opening film and the news.
    const seen = { colourIndex: "0", tutorialItem: "hat", global_web_onetime_popup: "1" };
    Object.assign(localStorage, seen, { versionNews: global_version });
  });
  await page.reload();
  const shown = await page.waitForFunction(() => {
    if (!("pixiRenderGlobal" in window) || !pixiRenderGlobal.welcomeActive()) return 0;
    const sheets = [...pixiRenderGlobal.assetManager.sheets.values()];
    return sheets.every(({ resource }) => resource) && performance.now();
  });
  return Number(await shown.jsonValue());
}

const untilTurn = (page: Page) => page.waitForFunction(() => game?.acceptInput && !pixiRenderGlobal.busy);

/** Starts the same game each time, and waits until the player may act. */
async function begin(page: Page, items: string[] = []): Promise<void> {
  await page.evaluate((items) => {
    pixiRenderGlobal.hideDemoStarters();
    Object.assign(window, { DEBUGINVENTORY: items });
    game?.postPrngInit(1);
  }, items);
  await untilTurn(page);
}

/** Opens the page, starts the game and waits until the page has nothing left to do. */
async function openGame(page: Page, items?: string[]): Promise<void> {
  await open(page);
  await begin(page, items);
  await page.waitForTimeout(2000);
}

/**
 * Makes the hero walk back and forth, and returns the median time of a frame in ms, without the work of the graphics
 * chip.
 */
async function walk(page: Page): Promise<number> {
  await begin(page);
  const { MULTIPLIER, WIDTH_OFFSET, HEIGHT_OFFSET, CELL_WIDTH } = await page.evaluate(() => {
    frameTimes.clear();
    return pixiRenderGlobal.dimensions;
  });
  for (const way of [1, 1, -1, -1]) {
    const column = 166 + way * CELL_WIDTH;
    await page.touchscreen.tap(MULTIPLIER * (WIDTH_OFFSET + column), MULTIPLIER * (HEIGHT_OFFSET + 206));
    await untilTurn(page);
  }
  return page.evaluate(() => {
    const times = [...frameTimes.values()].sort((a, b) => a - b);
    return times[times.length >> 1];
  });
}

/** A long game. `resume` loads its first 490 inputs. */
const saved = { hero: "human", seed: 20, playmode: 1 };
const { history } = finishGame(saved);

/** Returns the time in ms from opening the page until the hero of a saved game may act. */
async function resume(page: Page): Promise<number> {
  await open(page);
  await page.evaluate(
    ([{ hero, seed, playmode }, history]) => {
      myStorage.startGame(hero, seed, global_version, playmode, "local-1", 0, [], 0, true);
      myStorage.set("storageHistory", history);
    },
    [saved, history.slice(0, 490)] as const,
  );
  await page.reload();
  const ready = await page.waitForFunction(
    () => "game" in window && game?.acceptInput && !pixiRenderGlobal.busy && performance.now(),
  );
  return Number(await ready.jsonValue());
}

/** Returns how busy the page's main thread is while the player does nothing, in percent. */
async function rest(page: Page, browser: CDPSession): Promise<number> {
  await openGame(page);
  await browser.send("Emulation.setCPUThrottlingRate", { rate: 1 });
  const worked = async () => {
    const { metrics } = await browser.send("Performance.getMetrics");
    return Number(metrics.find(({ name }) => name === "TaskDuration")?.value);
  };
  const [begun, before] = [performance.now(), await worked()];
  await page.waitForTimeout(5000);
  const share = (await worked()) - before;
  const passed = (performance.now() - begun) / 1000;
  await browser.send("Emulation.setCPUThrottlingRate", { rate: phoneSlowdown });
  return (100 * share) / passed;
}

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** Processor time in microseconds. */
  tdur?: number;
  args: { name?: string };
}

/** Runs `act`, and returns the processor time in ms of the longest task on the page's main thread. */
async function longestTask(page: Page, act: () => Promise<unknown>): Promise<number> {
  const browser = page.context().browser();
  await browser?.startTracing(page, { categories: ["toplevel"] });
  await act();
  const trace = await browser?.stopTracing();
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(`${trace}`);
  const main = traceEvents.find(({ name, args }) => name === "thread_name" && args.name === "CrRendererMain");
  const tasks = traceEvents.filter(
    ({ name, pid, tid, tdur }) => name.endsWith("RunTask") && pid === main?.pid && tid === main.tid && tdur,
  );
  if (!tasks.length) throw new Error("The browser's trace has no tasks of the page's main thread.");
  return Math.max(...tasks.map(({ tdur }) => tdur ?? 0)) / 1000;
}

/** Returns the longest time in ms for which the page is blocked when it plays a music track for the first time. */
async function track(page: Page): Promise<number> {
  await openGame(page);
  // Browsers allow sound only after the first key press or tap.
  await page.keyboard.press("Shift");
  await page.waitForTimeout(1000);
  return longestTask(page, async () => {
    await page.evaluate(() => clientAudio.playMusic("cavemusic"));
    await page.waitForTimeout(1500);
  });
}

/**
 * Returns the longest time in ms for which the page is blocked while it shows a spell whose pictures aren't in the
 * cache yet.
 */
async function spell(page: Page, browser: CDPSession): Promise<number> {
  await openGame(page, ["scroll of fire"]);
  await browser.send("Network.clearBrowserCache");
  await page.evaluate(() => game?.action("scroll"));
  return longestTask(page, () => untilTurn(page));
}

let browser: CDPSession;
const opened = await openBuiltPage(async (page) => {
  await page.addInitScript({ content: stopwatch });
  browser = await page.context().newCDPSession(page);
  await browser.send("Performance.enable", { timeDomain: "threadTicks" });
  await browser.send("Emulation.setCPUThrottlingRate", { rate: phoneSlowdown });
});

const figures: Figure[] = [];
if (opened) {
  const { page } = opened;
  figures.push(
    { name: "page load to first menu, on a phone", unit: "ms", measure: () => open(page), budget: 1500 },
    { name: "frame while the hero walks, on a phone", unit: "ms", measure: () => walk(page), budget: 8 },
    { name: "resuming 490 inputs, on a phone", unit: "ms", measure: () => resume(page), budget: 1500 },
    {
      name: "longest task in a spell, on a phone",
      unit: "ms",
      measure: () => spell(page, browser),
      budget: 50,
    },
    { name: "longest task at music start, on a phone", unit: "ms", measure: () => track(page), budget: 50 },
    {
      name: "main thread load with an idle player",
      unit: "%",
      measure: () => rest(page, browser),
      budget: 5,
    },
  );
} else console.log("No Chromium found. Skipping the measurements of the page.");

export default figures;
export const close = () => opened?.close();
