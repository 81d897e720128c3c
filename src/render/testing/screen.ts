import { post } from "../../events";
import { type Call, standIn } from "../../logic/testing/stage";
import type { GameScreen } from "../screen";

/**
 * Creates a screen that shows nothing, for tests of the controller. Everything that takes time in the game ends
 * immediately. All other calls are added to the list `calls`.
 */
export function blankScreen<Own extends Partial<GameScreen>>(own: Own, calls?: Call[]): Own & GameScreen {
  const idle: Partial<GameScreen> = {
    WINDOW_WIDTH: 0,
    WINDOW_HEIGHT: 0,
    busy: false,
    tapListener: null,
    stopAnimating: () => post("animationDone"),
    doFullfade: () => post("fullfadeDone"),
    showTutorial: () => post("tutorialDone"),
  };
  return standIn<GameScreen>({ ...idle, ...own }, calls) as Own & GameScreen;
}
