import { post } from "../events";
import { openScreens } from "../render/openScreens";
import type { GameScreen } from "../render/screen";

/** Answers for the screens that aren't there yet, so that the player gets past them. Goes with the last of them. */
export function answerForMissing(screen: GameScreen): void {
  const back = () => post("activateWelcome");
  const answers: { [Name in keyof GameScreen]?: () => void } = {
    activateHeroes: back,
    activateItems: back,
    activateBeasts: back,
    activateShowpick: back,
    activateOptions: back,
    activateOptions2: back,
    activateNestedInfo: back,
    activateShowStatus: back,
    activateShowStats: back,
    activateShowRecords: back,
  };
  for (const [name, answer] of Object.entries(answers)) {
    const open = screen[name as keyof GameScreen] as (...args: unknown[]) => void;
    const openOrAnswer = (...args: unknown[]) => {
      open.apply(screen, args);
      setTimeout(() => openScreens.holdPlay || answer());
    };
    Object.assign(screen, { [name]: openOrAnswer });
  }
}
