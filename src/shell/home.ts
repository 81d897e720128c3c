import { gogo } from "../game/gogo";
import { browserPlatform, type Platform } from "../platform/services";
import { DeviceStorage, whole } from "../platform/storage";
import "./page.css";

/** What the page still does after its fonts have come, before the game may measure it. */
const settling = 200;

/** The page that holds the game: the renderer's element and the intro film's. */
export async function openHome(app: HTMLElement, platform: Platform = browserPlatform()): Promise<void> {
  const storage = new DeviceStorage();
  const board = document.createElement("div");
  board.id = board.className = "pixirender";
  const film = document.createElement("video");
  Object.assign(film, {
    id: "videoPixi",
    crossOrigin: "anonymous",
    preload: "none",
    src: "assets/video/intro.mp4",
    muted: true,
    hidden: true,
  });
  app.replaceChildren(board, film);

  if (platform.native) storage.remove("browser");
  else storage.set("browser", 1);
  recordWindow(storage);
  platform.hideSplash();
  platform.fullScreen();

  await document.fonts.ready;
  await new Promise((settled) => setTimeout(settled, settling));
  recordWindow(storage);
  await gogo(platform, board);
}

/** Keeps the window's size for a start at which it reports none. In the app it only grows. */
function recordWindow(storage: DeviceStorage): void {
  for (const [key, size] of [
    ["windowHeight", innerHeight],
    ["windowWidth", innerWidth],
  ] as const) {
    if (storage.checkBrowser() || whole(storage.get(key), 0) < size) storage.set(key, size);
  }
}
