import { expect, test } from "vitest";
import { origin } from "../core/pos";
import type { RatsHabitat } from "../map/rats";
import { player } from "../run";
import { beginQuest, playQuest } from "../testing/quests";
import { follow, go, leave, strike, take } from "../testing/seek";
import type { Tile } from "../world/tile";
import type { Rats } from "./rats";

const wild = ({ souls }: Tile) => {
  return souls.some((soul) => soul.quest === "rats" && player.canSee(soul) && !soul.stat("tame"));
};

test.each([
  ["mermaid", "fights", () => strike(wild), false],
  ["shepherd", "makes friends", () => go(wild), false],
  ["human", "opens the water tank", () => (player.hasItem("key") ? go("closed_door") : take("key")), true],
])("a %s who %s wins the vermin quest", (hero, _, clear, flooded) => {
  const home = ({ complete }: Rats) => complete && player.map.isOpenMap();
  const quest = playQuest("rats", { success: true, hero, until: home }, ({ complete }) => {
    if (complete) return leave();
    return player.map.isOpenMap() ? follow() : clear();
  });
  const building = (quest as Rats).building as RatsHabitat;
  const dry = building.getAllPos().some((pos) => building.getTile(pos)?.type === "floor");
  expect([!!building.flood, dry]).toEqual([flooded, !flooded]);
  // No vermin has followed the hero outside.
  expect(player.map.choir.findSouls(null, "rats")).toHaveLength(0);
});

test("a flood also kills vermin that hide in furniture", () => {
  const quest = beginQuest("rats") as Rats;
  const building = quest.building as RatsHabitat;
  const { choir, compass } = building;
  const [rat] = choir.findSouls(null, "rats");
  const table = choir.findSouls("table").find(({ hidingInside }) => !hidingInside);
  if (!table) throw new Error("The house has no table.");
  compass.migrateSoulCompass(rat.id, table.id);
  table.fillHidingPlace(rat);
  choir.release(rat, { quiet: true });
  building.moveSoul(table, table.pos);

  building.flood = 1;
  quest.mapTick(building);
  choir.killSoul(table);
  expect([quest.success, choir.findSouls(null, "rats", true), compass.types]).toEqual([true, [], {}]);
});

test("tame vermin that reach the exit leave alive, because the death of a companion is a sin for some heroes", () => {
  const quest = beginQuest("rats") as Rats;
  const building = quest.building as RatsHabitat;
  const [rat] = building.choir.findSouls(null, "rats");
  rat.setStatOverride("tame", 1);
  quest.tileHit(building, origin, null, rat);
  expect([building.choir.getSoul(rat.id), rat.dead()]).toEqual([null, false]);
});
