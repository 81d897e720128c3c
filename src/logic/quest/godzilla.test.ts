import { expect, test } from "vitest";
import type { CreatureName } from "../../data/creatures";
import type { Pos } from "../core/pos";
import { player } from "../run";
import type { Soul } from "../soul/soul";
import { beginQuest, playQuest } from "../testing/quests";
import { go, strike } from "../testing/seek";
import type { Godzilla } from "./godzilla";

const folk = ({ map }: Godzilla, type: CreatureName): Soul[] => map.choir.findSouls(type, "godzilla");

test("in the village quest, villagers who follow the hero out of the village are saved", () => {
  let saved = 0;
  const over = (quest: Godzilla) => {
    saved = folk(quest, "rescuee").length;
    return quest.complete;
  };
  const quest = playQuest("godzilla", { success: true, until: over }, (quest: Godzilla) => {
    const { startPos, posCenter } = quest;
    const next = folk(quest, "villager").find((soul) => !soul.stat("tame"));
    const start = startPos as Pos;
    return go(next?.pos ?? start.add(start.diff(posCenter)));
  });
  expect(saved).toBe(quest.originalVillagers);
});

test("killing all beasts that attack the village wins the village quest", () => {
  playQuest("godzilla", { success: true, level: 3 }, (quest: Godzilla) => {
    const [beast] = folk(quest, quest.godzilla);
    return beast && strike(beast.pos);
  });
});

test("a hero who does nothing loses the village quest", () => {
  playQuest("godzilla", { success: false, level: 3 }, () => "5");
});

test("if all villagers and beasts die, the village quest is lost but still gives a chest", () => {
  const quest = beginQuest("godzilla", { level: 10 }) as Godzilla;
  const { map, originalVillagers, godzilla } = quest;
  expect(folk(quest, "villager")).toHaveLength(originalVillagers);
  for (const soul of [...folk(quest, "villager"), ...folk(quest, godzilla)]) map.choir.killSoul(soul);
  quest.mapTick(map);
  expect(quest.failure).toBe(true);
  expect(map.around(player.pos).some((tile) => tile?.getItem()?.type === "chest")).toBe(true);
});
