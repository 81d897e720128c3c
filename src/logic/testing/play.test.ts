import { expect, test } from "vitest";
import { difference, playGame } from "./play";

test("the difference between two games is the value that differs, even if one game has more values", () => {
  const game = playGame({ hero: "elf", seed: 1 }, 3);
  const { "player.hp": hp, ...rest } = game.state;
  const replay = { ...game, state: { added: "1", ...rest, "player.hp": "7" } };
  expect(difference(game, game)).toBeUndefined();
  expect(difference(game, replay)).toContain(`player.hp: ${hp} | 7`);
});
