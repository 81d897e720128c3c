import type { CurrentStreaks } from "../screen";
import { Dialog } from "./screen";

/** Offers a dead hero's player to take back the last moves. */
export class Rewind extends Dialog {
  activateRewind(totalCount: number, streaks: CurrentStreaks | null, killDesc: string): void {}

  protected initialize(): void {}

  /** Declines. */
  pressContinue(): void {}
}

/** Two bars over the rewound board: to play on from there, or to choose again. */
export class ConfirmRewind extends Dialog {
  activateConfirmRewind(rewindType: string): void {}

  protected initialize(): void {}

  pressCancel(): void {
    this.leave("back", "rewindAgain");
  }
}
