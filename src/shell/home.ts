import { gogo } from "../game/gogo";
import { warmUp } from "../game/warmUp";
import { globals } from "../globals";
import { logToConsole } from "../logic/core/console";
import { wholeNumber } from "../platform/storage";
import { serverUrl } from "./settings";
import type { Shell } from "./shell";

/**
 * How long to wait after the fonts have loaded, in milliseconds. The window can be measured only when the layout no
 * longer changes.
 */
const layoutDelay = 200;

/** Shows the game's page, with one element for the game and one for the intro film, and starts the game. */
export async function openHome(shell: Shell, app: HTMLElement): Promise<void> {
  const { platform, storage, inBrowser } = shell;
  const board = document.createElement("div");
  board.id = board.className = "pixirender";
  const film = document.createElement("video");
  Object.assign(film, {
    id: "videoPixi",
    crossOrigin: "anonymous",
    preload: "none",
    src: "assets/video/intro.mp4",
    muted: true,
    playsInline: true,
    hidden: true,
  });
  app.replaceChildren(board, film);
  logToConsole("home mounted!");

  if (inBrowser) storage.set("browser", 1);
  else storage.remove("browser");
  globals.global_web = platform.native || serverUrl ? 0 : 1;
  recordWindow(shell);
  platform.hideSplash();
  platform.fullScreen();

  await document.fonts.ready;
  const pause = new Promise((settled) => setTimeout(settled, layoutDelay));
  warmUp(storage, layoutDelay);
  await pause;
  recordWindow(shell);
  const services = inBrowser ? { ...platform, analytics: undefined, crashReporter: undefined } : platform;
  await gogo(services, board, serverUrl);
}

/**
 * Stores the window's size, in case the browser reports none when the game starts. In the phone app, only a larger
 * size replaces the stored one.
 */
function recordWindow({ storage, inBrowser }: Shell): void {
  logToConsole("Mounted check height", innerHeight);
  for (const [key, size] of [
    ["windowHeight", innerHeight],
    ["windowWidth", innerWidth],
  ] as const) {
    if (!inBrowser && wholeNumber(storage.get(key), 0) >= size) continue;
    storage.set(key, size);
    if (key === "windowHeight") logToConsole("mounted setting window height", size);
  }
}
