import type { Page } from "playwright";
import type { Game } from "../../src/game/game";
import type { PixiRender } from "../../src/render/pixiRender";
import type { Figure } from "../figure";
import { openBuiltPage } from "../page";

/** How many times slower than this machine a phone is taken to be. */
const slower = 4;

type Screen = Pick<PixiRender, "busy" | "dimensions" | "welcomeActive" | "hideDemoStarters">;

declare const game: Game | undefined;
declare const global_version: string;
declare const pixiRenderGlobal: Screen & { assetManager: { sheets: Map<string, { settled: boolean }> } };
/** Milliseconds that the page spent on each frame of a film, by the frame's time. */
declare const filmed: Map<number, number>;

const stopwatch = `
  const filmed = (window.filmed = new Map()), request = requestAnimationFrame;
  window.requestAnimationFrame = (draw) => request((time) => {
    const playing = window.pixiRenderGlobal?.busy, begun = performance.now();
    draw(time);
    if (playing) filmed.set(time, (filmed.get(time) ?? 0) + performance.now() - begun);
  });`;

/** Until the main menu shows with all its pictures, which the browser has seen before. */
async function open(page: Page): Promise<number> {
  await page.evaluate(() => {
    localStorage.clear();
    // Of a player who has seen the film and the news.
    const seen = { colourIndex: "0", tutorialItem: "hat", global_web_onetime_popup: "1" };
    Object.assign(localStorage, seen, { versionNews: global_version });
  });
  await page.reload();
  const shown = await page.waitForFunction(() => {
    if (!("pixiRenderGlobal" in window) || !pixiRenderGlobal.welcomeActive()) return 0;
    const sheets = [...pixiRenderGlobal.assetManager.sheets.values()];
    return sheets.every(({ settled }) => settled) && performance.now();
  });
  return Number(await shown.jsonValue());
}

/** The hero of the same game walks there and back. What a phone's graphics chip does is not in it. */
async function walk(page: Page): Promise<number> {
  const turn = () => page.waitForFunction(() => game?.acceptInput && !pixiRenderGlobal.busy);
  await page.evaluate(() => {
    pixiRenderGlobal.hideDemoStarters();
    game?.postPrngInit(1);
  });
  await turn();
  const { MULTIPLIER, WIDTH_OFFSET, HEIGHT_OFFSET, CELL_WIDTH } = await page.evaluate(() => {
    filmed.clear();
    return pixiRenderGlobal.dimensions;
  });
  for (const way of [1, 1, -1, -1]) {
    const column = 166 + way * CELL_WIDTH;
    await page.touchscreen.tap(MULTIPLIER * (WIDTH_OFFSET + column), MULTIPLIER * (HEIGHT_OFFSET + 206));
    await turn();
  }
  return page.evaluate(() => {
    const times = [...filmed.values()].sort((a, b) => a - b);
    return times[times.length >> 1];
  });
}

const opened = await openBuiltPage(async (page) => {
  await page.addInitScript({ content: stopwatch });
  const browser = await page.context().newCDPSession(page);
  await browser.send("Emulation.setCPUThrottlingRate", { rate: slower });
});

const figures: Figure[] = [];
if (opened) {
  const { page } = opened;
  figures.push(
    { name: "page to first menu, on a phone", unit: "ms", measure: () => open(page), budget: 1500 },
    { name: "frame of play, on a phone", unit: "ms", measure: () => walk(page), budget: 8 },
  );
} else console.log("No Chromium found: the figures of the page are left out.");

export default figures;
export const close = () => opened?.close();
