import { test } from "vitest";
import { player } from "../run";
import { playQuest } from "../testing/quests";
import { go, strike } from "../testing/seek";
import type { Escort } from "./escort";

test("the princess is led home", () => {
  playQuest("escort", { success: true }, ({ map, castlePos }: Escort) => {
    const charge = map.choir.findSoul("charge");
    return charge?.pos.adjacent(player.pos) ? go(castlePos) : "5";
  });
});

test("the princess dies on the way", () => {
  playQuest("escort", { success: false }, () => strike("charge"));
});
