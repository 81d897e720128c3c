import { expect, test } from "vitest";
import { post } from "../events";
import { rememberingSound } from "../logic/core/sound";
import { setSound } from "../logic/run";
import { game, play } from "./testing/controller";

test("a story's music plays again after the game is resumed or rewound, and after the player has decided not to leave the game", () => {
  const sound = rememberingSound();
  setSound(sound);
  play({ hero: "human", seed: 3, quest: "story" }, 40);
  const { currentMusic } = sound;
  expect(currentMusic).toBeTruthy();

  for (const again of [() => game.doResume(), () => game.rewindBy(0, game.actionHistory)]) {
    sound.stopMusic();
    again();
    expect(sound.currentMusic).toBe(currentMusic);
  }
  post("requestQuit");
  sound.stopMusic();
  post("abortQuit");
  expect(sound.currentMusic).toBe(currentMusic);
});

test.each([
  ["the player has left", () => post("confirmQuit")],
  ["was continued on another device", () => game.quitEarly()],
])(
  "the music of a game that %s doesn't start again when the player continues to watch a replay",
  (_, leave) => {
    const sound = rememberingSound();
    setSound(sound);
    play({ hero: "human", seed: 3 }, 5);
    post("requestQuit");
    leave();
    sound.stopMusic();
    post("abortQuit");
    expect(sound.currentMusic).toBeUndefined();
  },
);
