import type { EndScreenState } from "../../screen";
import { Dialog } from "../screen";

/** What a game came to, page by page. */
export class EndScreen extends Dialog {
  activateEndScreen(state: EndScreenState): void {}

  protected initialize(): void {}
}
