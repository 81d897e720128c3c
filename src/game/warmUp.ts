import { consoleOutput } from "../logic/core/console";
import { offlineSeedNumberList } from "../logic/core/random";
import { Engine } from "../logic/engine/engine";
import { endRun } from "../logic/run";
import { type DeviceStorage, wholeNumber } from "../platform/storage";

/**
 * Replays a part of the saved game while the page has to wait anyway, and throws the result away. This makes the
 * browser compile the rules. Otherwise, resuming a game with hundreds of inputs would take much longer.
 */
export function warmUp(storage: DeviceStorage, milliseconds: number): void {
  const history = storage.get("storageHistory") ?? "";
  const end = performance.now() + milliseconds;
  const talked = consoleOutput.on;
  consoleOutput.on = false;
  try {
    const seed = wholeNumber(storage.get("storageSeed"), 0);
    const engine = new Engine();
    if (history) engine.init(storage.get("storagePick") ?? "", seed, offlineSeedNumberList(seed), 0, true);
    for (const code of history) {
      if (performance.now() > end) break;
      engine.play(code);
    }
  } catch {
    // Ignore the error here, because resuming the game will report it.
  }
  endRun();
  consoleOutput.on = talked;
}
