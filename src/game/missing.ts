import { post } from "../events";
import { globals } from "../globals";
import { Quest } from "../logic/quest/quest";
import { openScreens } from "../render/openScreens";
import type { GameScreen } from "../render/screen";
import type { Game } from "./game";

/** Answers for the screens that aren't there yet, so that the player gets past them. Goes with the last of them. */
export function answerForMissing(screen: GameScreen, game: Game): void {
  const back = () => post("activateWelcome");
  const answers: { [Name in keyof GameScreen]?: () => void } = {
    activateChooseColour: () => {
      game.storage.set("colourIndex", 0);
      post("colourChosen");
    },
    activateChooseHero: () => post("genderChosen", { gender: 0 }),
    activateStartStreak: () => post("welcomeDone"),
    activateResume: () => post("resumeGame"),
    activateRewind: () => post("endGame"),
    activateConfirmRewind: () => post("confirmRewind", { rewindType: "" }),
    activateEndScreen: () => post("closeEndscreen"),
    activatePlayVideo: () => (game.firstTutorial ? post("firstVideoDone", {}) : back()),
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
  const start = game.postPrngInit.bind(game);
  game.postPrngInit = (...how) => {
    if (!Quest.kinds.story) globals.global_storymode = 0;
    start(...how);
  };
}
