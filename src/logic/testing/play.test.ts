import { expect, test } from "vitest";
import { difference, playGame } from "./play";

test("the difference between two games is the value that differs, even if one game has more values", () => {
  const game = playGame({ hero: "elf", seed: 1 }, 3);
  const replay = { ...game, state: new Map([["added", "1"], ...game.state, ["player.hp", "7"]]) };
  expect(difference(game, game)).toBeUndefined();
  expect(difference(game, replay)).toContain(`player.hp: ${game.state.get("player.hp")} | 7`);
});
