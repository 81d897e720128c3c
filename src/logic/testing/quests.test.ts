import { expect, test } from "vitest";
import { colour_red, map_hut } from "../core/constants";
import type { Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import { spawnPointsSquare } from "../core/search";
import type { Habitat } from "../map/habitat";
import type { HookResult } from "../quest/hooks";
import { Quest } from "../quest/quest";
import { player, plot } from "../run";
import type { Npc } from "../soul/npc";
import type { Soul } from "../soul/soul";
import { playQuest } from "./quests";
import { enter, explore, go, leave, strike, take } from "./seek";

/** A simple quest for this test. The hero must look into a house and then bring a vegetable to a person. */
class Errand extends Quest {
  static override getQuestPositions(pos: Pos, map: Habitat): Pos[] {
    return spawnPointsSquare("errand", pos, 4, map);
  }

  override init(pos: Pos, corners: Pos[]): void {
    super.init(pos);
    const { plan, compass } = this.map;
    const corner = arrayRand(corners) as Pos;
    const field = Array.from({ length: 25 }, (_, i) => corner.newOffset(i % 5, Math.floor(i / 5)));
    for (const at of field) plan.addDesc(at, { tile: "cornfield", quest: this });
    this.planPerson(field[12], {}, { tile: "floor" });
    plan.addDesc(field[6], {
      soul: "chicken",
      questSoul: this.type,
      statOverride: { persistent: this.type },
    });
    plan.addDesc(field[18], { item: "veggie" });
    plan.addDesc(field[20], { tile: "building" });
    const house = { tile: "building", mapType: map_hut, tileStatOverride: { impassable: 0 } } as const;
    this.buildEntrance(field[8], house);
    this.build(field);
    compass.addPoint("errand", { colour: colour_red, class: "quest", pos: field[12] }, "farm_field");
  }

  override mapTick(map: Habitat): void {
    if (map.type === map_hut) this.state = 1;
  }

  override npcHit(map: Habitat, pos: Pos, npc: Npc): HookResult {
    const veggie = player.hasItem("veggie");
    if (this.complete || !this.state || !veggie) return super.npcHit(map, pos, npc);
    this.handOver(veggie, npc.pos, { destroy: true });
    this.layChest(map, pos);
    this.questEnd(true);
    return 1;
  }

  override soulDie(_map: Habitat, soul: Soul): void {
    if (soul.type === "chicken" && !this.complete) this.questEnd(false);
  }
}

test("`playQuest` plays a quest until it is won or lost", () => {
  const { temple } = Quest.kinds;
  Quest.kinds.temple = Errand;
  try {
    const visit = ({ state }: Errand) => (state ? undefined : (enter("building") ?? explore()));
    const help = (errand: Errand) =>
      visit(errand) ?? leave() ?? (player.hasItem("veggie") ? go("npc") : take("veggie"));
    expect(playQuest("temple", { success: true }, help).state).toBe(1);
    playQuest("temple", { success: false }, () => strike("chicken"));
  } finally {
    Quest.kinds.temple = temple;
  }
});

test("the hero wins the underworld quest by bringing a relic from a cave", () => {
  // Remove all other quests. If one began on the way, the chests might not contain the relic.
  const { kinds } = Quest;
  Quest.kinds = { underworld: kinds.underworld };
  try {
    playQuest("underworld", { seed: 5, playmode: 1, level: 2, success: true }, () => {
      if (plot.caveQuest) return leave() ?? go("gatekeeper");
      return player.map.isOpenMap() ? enter("cave") : (take("chest") ?? enter("stairs_down"));
    });
  } finally {
    Quest.kinds = kinds;
  }
});
