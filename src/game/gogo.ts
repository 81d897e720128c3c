import { ClientAudio } from "../audio/clientAudio";
import { creatures } from "../data/creatures";
import { herosub } from "../data/herosub";
import { stuff } from "../data/stuff";
import { global_news } from "../data/texts/news";
import { post } from "../events";
import { globals, publish } from "../globals";
import { talk } from "../logic/core/console";
import { offlineSeedNumberList } from "../logic/core/random";
import { Engine, outoutInit, outoutRun } from "../logic/engine/engine";
import { setSound } from "../logic/run";
import type { Platform } from "../platform/services";
import { PixiRender } from "../render/pixiRender";
import { fitFrames } from "./fit";
import { Game } from "./game";
import { Keys } from "./keys";
import { MyStorage, whole } from "./storage";

/** The window's size, or the stored one on a device that reports none at the start. */
export function windowSize(storage: MyStorage, width = innerWidth, height = innerHeight): [number, number] {
  let size: [number, number] = [width, height];
  if (width <= 0 || height <= 0) {
    const stored = (["windowWidth", "windowHeight"] as const).map((key) => whole(storage.get(key), 0));
    if (stored[0] && stored[1]) size = [stored[0], stored[1]];
  }
  if (globals.global_web) size[0] -= 4;
  return size;
}

/** Starts the client: makes what lives as long as the page, and opens the first screen. */
export async function gogo(platform: Platform, element: HTMLElement): Promise<void> {
  if ((globalThis as { serverSide?: unknown }).serverSide) return;
  talk.on = true;
  if (globals.fakeActionHistory) {
    runFake();
    return;
  }
  const storage = new MyStorage();
  const [width, height] = windowSize(storage);
  const { menu, game: frame } = fitFrames(width, height);

  let game: Game | undefined;
  const pixiRender = new PixiRender(menu, frame, width, height);
  const keys = new Keys(pixiRender, () => game);
  addEventListener("keypress", (event) => keys.keyCap(event));
  addEventListener("keyup", (event) => keys.keyRelease(event));
  addEventListener("focus", () => game?.gainFocus());
  addEventListener("blur", () => game?.loseFocus());
  await pixiRender.initializePixi(element);

  // A size from another screen must not outlive this start.
  storage.remove("windowHeight");
  storage.remove("windowWidth");
  const clientAudio = new ClientAudio(storage);
  setSound(clientAudio);
  clientAudio.enableSound();
  platform.lifecycle?.listen((active) => {
    if (active) {
      post("skipPlayVideo");
      clientAudio.enableSound();
    } else clientAudio.disableSound();
  });
  game = new Game(pixiRender, storage, platform);
  publish({
    game,
    clientAudio,
    global_news,
    myStorage: storage,
    pixiRenderGlobal: pixiRender,
    webbrowser: platform.opener,
    clipboard: platform.clipboard,
    global_herodata: herosub,
    global_itemdata: stuff,
    global_beastdata: creatures,
  });
  // Until there are menus, the first screen is the game.
  game.playOn();
}

/** A developer's run of a history, told on the console. */
function runFake(): void {
  const { fakeActionHistory, fakeNumbers, fakePlaymode, fakeSeed, fakeSubType } = globals;
  const engine = new Engine();
  publish({ engine });
  globals.global_playmode = fakePlaymode;
  const numbers = fakeNumbers ? fakeNumbers.split(",") : offlineSeedNumberList(fakeSeed);
  outoutInit(engine, fakeSubType, fakeSeed, numbers.map(Number));
  outoutRun(engine, fakeActionHistory, 0, 0);
}

publish({ gogo });
