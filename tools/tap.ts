// Taps at random on the built page, as a toddler would, and reports errors, a stuck game and growing memory.
//   npm run tap -- [minutes] [hero class] [speed, e.g. 4 for four times as fast]
//   SERVER_URL=/faulty npm run tap     signed in at a game server whose replies are late, wrong or missing at random
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Page } from "playwright";
import type { Game } from "../src/game/game";
import type { PixiRender } from "../src/render/pixiRender";
import { serveFaultyReplies } from "./faultyServer";
import { openBuiltPage } from "./page";

const [minutes, hero, speed] = [
  Number(process.argv[2] || 10),
  process.argv[3] ?? "",
  Number(process.argv[4] || 1),
];

/** Seconds between two taps. */
const pause = 0.25;
/** If the game hasn't recorded an input for this many seconds, the tool sometimes presses Escape to go back. */
const backAfterSeconds = 6;
/** Seconds without an input or a change of the open screens after which the game counts as stuck. */
const stuckAfter = 60;
/** The memory counts as growing if the last readings are higher than the earlier ones by more than this factor. */
const maxGrowth = 1.1;

interface Layer {
  visible: boolean;
  children: Layer[];
}
interface Screen extends Pick<PixiRender, "dimensions"> {
  stage: Layer;
  screens: { scene: { children: { uid: number }[] } };
}
type Watched = { game: Game; pixiRenderGlobal: Screen };

const errors = new Map<string, number>();
function complain(text: string): void {
  const count = errors.get(text) ?? 0;
  errors.set(text, count + 1);
  if (!count) console.log(text);
}

/** Sets up error reports, the hero's class, the account and faster clocks, before the page's own code runs. */
async function prepare(page: Page): Promise<void> {
  const { SERVER_URL } = process.env;
  if (SERVER_URL) await serveFaultyReplies(page, SERVER_URL);
  page.on("console", (message) => {
    const expected = SERVER_URL && message.text().startsWith("Failed to load resource");
    if (message.type() === "error" && !expected) complain(`console: ${message.text()}`);
  });
  page.on("pageerror", (error) => complain(error.stack ?? String(error)));
  await page.addInitScript({
    content: `{
      const speed = ${speed}, { setTimeout, setInterval } = window, now = performance.now.bind(performance);
      if (${!!SERVER_URL}) localStorage.setItem("web_login", "toddler");
      if (${JSON.stringify(hero)}) localStorage.setItem("storageMenuPick", ${JSON.stringify(hero)});
      if (speed !== 1) {
        performance.now = () => now() * speed;
        window.setTimeout = (act, ms = 0) => setTimeout(act, ms / speed);
        window.setInterval = (act, ms = 0) => setInterval(act, ms / speed);
      }
    }`,
  });
}

const opened = await openBuiltPage(prepare);
if (!opened) {
  console.log("No Chromium found. Set its path with CHROMIUM=/path/to/chromium.");
  process.exit(1);
}
const { page } = opened;
const begun = () => page.waitForFunction(() => (window as unknown as Partial<Watched>).game);
await begun();
const browser = await page.context().newCDPSession(page);

/** Returns the memory in use after a garbage collection, in bytes. */
async function memory(): Promise<number> {
  await browser.send("HeapProfiler.collectGarbage");
  return (await browser.send("Runtime.getHeapUsage")).usedSize;
}

/**
 * Reads the state of the page: the current game and its number of inputs, the open menus and dialogs, and the centre
 * and size of the hero's square on the screen.
 */
const look = () =>
  page.evaluate(() => {
    const { game, pixiRenderGlobal } = window as unknown as Watched;
    const { dimensions, stage, screens } = pixiRenderGlobal;
    const { MULTIPLIER, WIDTH_OFFSET, HEIGHT_OFFSET, CELL_WIDTH } = dimensions;
    const shown = stage.children.map(({ visible }) => Number(visible));
    const open = screens.scene.children.map(({ uid }) => uid);
    return {
      open: [...shown, ...open].join(),
      id: game.activeGameId,
      playing: game.mayAct(),
      inputs: game.actionHistory.length,
      x: MULTIPLIER * (WIDTH_OFFSET + 166),
      y: MULTIPLIER * (HEIGHT_OFFSET + 206),
      side: MULTIPLIER * CELL_WIDTH,
    };
  });

const { x, y, side } = await look();
const { width, height } = page.viewportSize() ?? { width: 0, height: 0 };
const anyOf = (count: number) => Math.floor(Math.random() * count);
let heading = [0, 1];

/**
 * Taps once. During a game it mostly taps a square next to the hero, often in the same direction as before. Otherwise
 * it taps anywhere on the screen.
 */
async function tap(): Promise<void> {
  if (last.playing && anyOf(4)) {
    if (!anyOf(5)) heading = [anyOf(3) - 1, anyOf(3) - 1];
    await page.touchscreen.tap(x + side * heading[0], y + side * heading[1]);
  } else if (anyOf(8)) {
    await page.touchscreen.tap(anyOf(width), anyOf(height));
  } else {
    await page.mouse.move(anyOf(width), anyOf(height));
    await page.mouse.down();
    await page.waitForTimeout(700 / speed);
    await page.mouse.up();
  }
}

const began = Date.now();
const readings: number[] = [];
let [taps, games, inputs, stuck] = [0, 0, 0, 0];
let last = await look();
let [played, moved] = [began, began];
const since = (time: number) => ((Date.now() - time) * speed) / 1000;
while (Date.now() - began < minutes * 60_000) {
  await tap();
  taps++;
  await page.waitForTimeout((pause * 1000) / speed);

  // The tap may have opened the sign-in page, where `look` fails. In that case sign in again.
  const now = await look().catch(async () => {
    await page.locator("#email").fill("toddler");
    await page.locator("[type=submit]").click();
    await begun();
    return look();
  });
  if (now.id !== last.id) games++;
  if (now.id !== last.id || now.inputs !== last.inputs) {
    inputs += Math.max(now.inputs - last.inputs, 0);
    played = moved = Date.now();
  } else if (now.open !== last.open) moved = Date.now();
  last = now;
  if (since(played) > backAfterSeconds && !anyOf(8)) await page.keyboard.press("Escape");
  if (since(moved) > stuckAfter) {
    stuck++;
    moved = Date.now();
    const picture = join(tmpdir(), `farwander-stuck-${stuck}.png`);
    await page.screenshot({ path: picture });
    console.log(`The page hasn't changed for ${stuckAfter} seconds. Screenshot: ${picture}`);
  }
  if (Date.now() - began > readings.length * 30_000) {
    readings.push(await memory());
    const megabytes = (readings.at(-1) as number) / 1e6;
    const minute = ((Date.now() - began) / 60_000).toFixed(1);
    console.log(
      `${minute} min: ${taps} taps, ${inputs} inputs, ${games} games ended, ${megabytes.toFixed(1)} MB`,
    );
  }
}
await opened.close();

const middle = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1];
// The memory fills with pictures, fonts and compiled code during the first half. After that it shouldn't grow, so
// compare the last quarter with the one before.
const quarter = readings.length >> 2;
const growth = quarter
  ? middle(readings.slice(-quarter)) / middle(readings.slice(-2 * quarter, -quarter))
  : 1;
const faults = [...errors.values()].reduce((sum, count) => sum + count, 0);
console.log(
  `${faults} errors, stuck ${stuck} times, memory ${growth > maxGrowth ? "growing" : "stable"} (x ${growth.toFixed(2)})`,
);
process.exit(faults || stuck || growth > maxGrowth ? 1 : 0);
