import { post } from "../../events";
import { clientAudio } from "../../logic/core/sound";
import { aThing } from "../../logic/core/words";
import { chooseGame } from "./account";
import { Dialog } from "./screen";

type Answer = [text: string, press: () => void];

/**
 * A question over the board, with two answers. If the player cancels, the dialog only posts an event: the controller
 * then closes the dialog and ends the pause of the widgets below.
 */
abstract class Confirm extends Dialog {
  protected question(message: string, upper: Answer, lower: Answer, top?: number): void {
    this.panel();
    this.message(message, top);
    this.bar(14, ...upper);
    this.bar(17, ...lower);
  }
}

export class ConfirmQuit extends Confirm {
  override readonly backKey = () => post("abortQuit");

  initialize(replayOnly: boolean, score: number): void {
    const rest = replayOnly ? "Replays start over each time." : `You can resume later.\n\nScore: ${score}`;
    this.question(
      `Return to the menu?\n\n${rest}`,
      ["Keep playing", () => this.pressContinue()],
      ["Exit game", () => this.pressQuit()],
    );
    clientAudio.playSound("next");
  }

  pressContinue(): void {
    clientAudio.playSound("back");
    post("abortQuit");
  }

  pressQuit(): void {
    this.leave("next", "confirmQuit");
  }
}

/** Asks for confirmation if dropping an item would destroy it or another item. */
export class ConfirmDrop extends Confirm {
  override readonly backKey = () => this.pressCancel();

  initialize(dropItem: string, water: boolean, floorItem?: string, questFloorItem?: boolean): void {
    this.question(
      dropWarning(dropItem, water, floorItem, questFloorItem),
      ["Do not drop", () => this.pressCancel()],
      ["Drop item", () => this.pressDrop()],
    );
  }

  pressCancel(): void {
    clientAudio.playSound("back");
    post("abortDrop");
  }

  pressDrop(): void {
    this.leave("next", "confirmDrop");
  }
}

function dropWarning(item: string, water: boolean, floorItem?: string, questFloorItem?: boolean): string {
  const question = `Do you want to drop the ${item}?`;
  if (floorItem && questFloorItem) {
    return `Other items dropped on quest items are destroyed.\n\n${question}`;
  }
  if (floorItem) {
    return `One item per tile!\n\nDropping the ${item} on ${aThing(floorItem)} will destroy it.\n\nAre you sure?`;
  }
  if (water) return `Items dropped in the water are destroyed.\n\n${question}`;
  return `If you drop the ${item} here an item will be destroyed.\n\nAre you sure?`;
}

/** Asks what to do after the hero has died in story mode. */
export class ConfirmDie extends Confirm {
  override readonly backKey = () => this.pressQuit();

  initialize(): void {
    this.question(
      "Oh no! You didn't make it.\n\nTry again? Or check out the rest of the game?",
      ["Try again", () => this.pressContinue()],
      ["Main menu", () => this.pressQuit()],
    );
    clientAudio.playSound("next");
  }

  pressContinue(): void {
    this.leave("next", "restartStoryMode");
  }

  pressQuit(): void {
    this.leave("back", "failStoryMode");
  }
}

/** Asks after the player's very first game whether to continue with the same hero. */
export class ConfirmFirstPlay extends Confirm {
  protected override readonly isDialogLayout = false;
  override readonly pausesGame = false;
  override readonly backKey = () => this.pressPlay();

  initialize(): void {
    this.question(
      "Continue the adventure?\n\nOr choose a new hero?",
      ["  Keep going", () => this.pressPlay()],
      ["  Choose hero", () => this.pressChoose()],
      36,
    );
  }

  /** Plays no sound, because the controller plays one when a game starts. */
  pressPlay(): void {
    chooseGame(1, { tutorial: true });
    this.hide();
    post("startDone");
  }

  pressChoose(): void {
    this.leave("next", "activateHeroes");
  }
}
