import { post } from "../events";
import { openScreens } from "../render/openScreens";
import type { GameScreen } from "../render/screen";
import type { Game } from "./game";

/** Answers for the screens that aren't there yet, so that the player gets past them. Goes with the last of them. */
export function answerForMissing(screen: GameScreen, game: Game): void {
  const answers: { [Name in keyof GameScreen]?: () => void } = {
    activateWelcome: () => game.playOn(),
    activateChooseColour: () => game.playOn(),
    activateStart: () => post("startDone"),
    activateStartStreak: () => post("welcomeDone"),
    activateResume: () => post("resumeGame"),
    activateRewind: () => post("endGame"),
    activateEndScreen: () => post("closeEndscreen"),
    activatePlayVideo: () => post("firstVideoDone", {}),
  };
  for (const [name, answer] of Object.entries(answers)) {
    const open = screen[name as keyof GameScreen] as (...args: unknown[]) => void;
    const openOrAnswer = (...args: unknown[]) => {
      open.apply(screen, args);
      if (!openScreens.holdPlay) setTimeout(answer);
    };
    Object.assign(screen, { [name]: openOrAnswer });
  }
}
