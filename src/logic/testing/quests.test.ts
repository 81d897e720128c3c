import { expect, test } from "vitest";
import { player, plot } from "../run";
import { playQuest } from "./quests";
import { enter, go, leave, take } from "./seek";

test("a relic from a cave opens the gate to the underworld", () => {
  const gate = playQuest("underworld", { seed: 5, playmode: 1, level: 2 }, () => {
    if (plot.caveQuest) return leave() ?? go("gatekeeper");
    return player.map.isOpenMap() ? enter("cave") : (take("chest") ?? enter("stairs_down"));
  });
  expect(gate.success).toBe(true);
});
