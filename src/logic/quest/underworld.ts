import { globals } from "../../globals";
import type { Pos } from "../core/pos";
import { plural } from "../core/words";
import type { Habitat } from "../map/habitat";
import { log, player, plot } from "../run";
import type { Npc } from "../soul/npc";
import { Quest } from "./quest";

/** The gatekeeper on the stairs to the underworld, who lets none pass without quests won. */
export class Underworld extends Quest {
  /** The plot makes it with its entrance, never by choice. */
  static override canInit(): boolean {
    return false;
  }

  override init(pos: Pos): void {
    super.init(pos);
    this.map.plan.addDesc(pos, { soul: "gatekeeper", questSoul: "underworld" });
    if (!pos.adjacent(player.pos)) log.setCutkey("underworld_beckon");
  }

  /** The keeper has words of its own, and takes a turn whatever it answers. */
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

  /** The gate is no quest to count. */
  override questAnalytics(): void {}
}
Quest.kinds.underworld = Underworld;
