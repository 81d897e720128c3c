import { talk } from "../logic/core/console";
import { offlineSeedNumberList } from "../logic/core/random";
import { Engine } from "../logic/engine/engine";
import { endRun } from "../logic/run";
import { type DeviceStorage, whole } from "../platform/storage";

/**
 * Begins the saved game once for nothing, for as long as the page waits anyway. The rules run slowly until the browser
 * has seen them at work, and a resume plays hundreds of inputs.
 */
export function rehearse(storage: DeviceStorage, milliseconds: number): void {
  const history = storage.get("storageHistory") ?? "";
  const end = performance.now() + milliseconds;
  const talked = talk.on;
  talk.on = false;
  try {
    const seed = whole(storage.get("storageSeed"), 0);
    const engine = new Engine();
    if (history) engine.init(storage.get("storagePick") ?? "", seed, offlineSeedNumberList(seed), 0, true);
    for (const code of history) {
      if (performance.now() > end) break;
      engine.play(code);
    }
  } catch {
    // The resume itself will tell.
  }
  endRun();
  talk.on = talked;
}
