import type { Demos } from "../screen";
import { Menu } from "./screen";

/** The main menu. */
export class Welcome extends Menu {
  activateWelcome(heroImage: string, canTap: Demos, online: boolean, firstShow: boolean): void {}

  protected initialize(): void {}

  /** Starts the wait for the next demo anew, or ends it. */
  resetDemoTimer(disable?: boolean): void {}
}
