import "./font.css";
import { pixelFont } from "./menu/kit";

/**
 * Waits for the game's font, because a text that was drawn without it isn't redrawn later. If the font fails to load,
 * another one is used.
 */
export async function loadFont(): Promise<void> {
  // These two letters are in different files, so both files are loaded.
  await document.fonts.load(`16px ${pixelFont}`, "aā").catch(() => undefined);
}
