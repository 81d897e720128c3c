import { post } from "../../events";
import { Dialog } from "./screen";

/** Asks before a game is left. */
export class ConfirmQuit extends Dialog {
  activateConfirmQuit(replayOnly: boolean, score: number): void {
    post("abortQuit");
  }

  protected initialize(): void {}
}

/** Asks before a dropped item is destroyed. */
export class ConfirmDrop extends Dialog {
  activateConfirmDrop(dropItem: string, water: boolean, floorItem?: string, questFloorItem?: boolean): void {
    post("abortDrop");
  }

  protected initialize(): void {}

  pressCancel(): void {}
}

/** What to do after a death in the story. */
export class ConfirmDie extends Dialog {
  activateConfirmDie(): void {}

  protected initialize(): void {}

  pressQuit(): void {}
}

/** What to play after the very first game. */
export class ConfirmFirstPlay extends Dialog {
  activateConfirmFirstPlay(): void {}

  protected initialize(): void {}

  pressPlay(): void {}
}
