import { post } from "../../events";
import { type Call, standIn } from "../../logic/testing/stage";
import type { GameScreen } from "../screen";

/**
 * A screen that nobody watches: nothing plays, nothing opens, and what one would wait for is over at once. Whatever
 * else it is asked for goes into the list of calls.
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
