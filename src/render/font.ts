import "./font.css";
import { pixelFont } from "./menu/kit";

/** A text keeps the letters with which it was drawn, so the page waits for them. Without them it shows others. */
export async function loadFont(): Promise<void> {
  // One letter of each file.
  await document.fonts.load(`16px ${pixelFont}`, "aā").catch(() => undefined);
}
