import { globals } from "../../globals";
import type { Pos } from "../core/pos";
import { plural } from "../core/words";
import type { Habitat } from "../map/habitat";
import { log, player, plot } from "../run";
import type { Npc } from "../soul/npc";
import { Quest } from "./quest";

/** The gatekeeper stands on the stairs to the underworld, and lets the hero pass after enough won quests. */
export class Underworld extends Quest {
  /** Always false, because the plot creates this quest together with the stairs to the underworld. */
  static override canInit(): boolean {
    return false;
  }

  override init(pos: Pos): void {
    super.init(pos);
    this.map.plan.addDesc(pos, { soul: "gatekeeper", questSoul: "underworld" });
    if (!pos.adjacent(player.pos)) log.setCutkey("underworld_beckon");
  }

  /** The hero talks to the gatekeeper. This always takes a turn. */
  override npcHit(_map: Habitat, _pos: Pos, npc: Npc): 1 {
    const missing = plot.questsNeeded() - plot.successQuestCount;
    if (missing <= 0) {
      if (globals.global_playmode < 2) npc.saySaykey("gatekeeper_worthy");
      npc.map.choir.release(npc);
      this.questEnd(true);
    } else if (!plot.characterInteract(npc)) {
      if (plot.level() <= 1) npc.saySaykey("gatekeeper_levelone");
      else if (globals.global_playmode < 2) npc.saySaykey("gatekeeper_onequest");
      else {
        npc.saySaykey("gatekeeper_incomplete", {
          text: `Thou shalt not yet pass. Complete ${plural(missing, "more quest")}.`,
        });
      }
    }
    return 1;
  }

  /** The gatekeeper doesn't count towards the achievement for won quests. */
  override questAnalytics(): void {}
}
Quest.kinds.underworld = Underworld;
