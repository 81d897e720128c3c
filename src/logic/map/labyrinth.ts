import type { MapName } from "../../data/maps";
import { move_instant, move_singledip } from "../core/constants";
import { origin, type Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import { log, player, plot } from "../run";
import type { Soul } from "../soul/soul";
import { CaveHabitat } from "./cave";
import type { Habitat } from "./habitat";
import type { HabitatOptions } from "./record";

/**
 * The labyrinth. If the hero comes back after a while, the monster has moved away from the entrance. The escape
 * thread works everywhere in the labyrinth and leads back to the entrance.
 */
export class LabyrinthHabitat extends CaveHabitat {
  /**
   * Value of `plot.actionCount` when the hero last left. 0 if the hero has never left, or if the monster has had its
   * chance to move since then.
   */
  resetLeaveActionCount = 0;

  override init(type: MapName, options?: HabitatOptions): void {
    super.init(type, options);
    this.flood = player.stat("waterWorld") ? 2 : 0;
  }

  /** Doesn't call the base method, so entering the labyrinth earns no achievement. */
  protected override enter(): void {
    if (log.onetime("threadCutscene")) log.setCutkey("labyrinth_enter");
    if (!this.fresh()) return;
    this.resetLeaveActionCount = 0;
    const monster = this.getMonster();
    if (monster && !monster.sleep) this.withdraw(monster);
  }

  private withdraw(monster: Soul): void {
    const pos = arrayRand(this.getTeleportPoints(), false, "labyrinth withdraw");
    log.setCutkey(pos ? "labyrinth_withdraw" : "labyrinth_nowithdraw");
    if (pos) this.moveSoul(monster, pos, true, move_instant);
  }

  override deactivate(newMap?: Habitat): void {
    this.resetLeaveActionCount = plot.actionCount;
    super.deactivate(newMap);
  }

  getMonster(): Soul | undefined {
    return this.choir.findSouls(null, "labyrinth").find((soul) => soul.stat("monster"));
  }

  /** Returns the free squares to which the monster can withdraw, if possible far from the entrance. */
  getTeleportPoints(range?: number): Pos[] {
    let reach = range ?? (Math.max(this.xMax - this.xMin, this.yMax - this.yMin) - 2) / 2;
    const free = this.getAllPos().filter((pos) => {
      const tile = this.getTile(pos);
      return (tile?.type === "floor" || tile?.type === "water") && !tile.getSoul();
    });
    for (;;) {
      const points = free.filter((pos) => pos.distanceMoves(origin) > reach);
      if (points.length || reach <= 3) return points;
      reach--;
    }
  }

  /** Whether the hero was away long enough for the monster to move. */
  override fresh(): boolean {
    const left = this.resetLeaveActionCount;
    return left !== 0 && plot.actionCount > left + 1 && !!this.getMonster();
  }

  override threadBlock(): boolean {
    return player.pos.same(origin);
  }

  /**
   * Prepares the hero's way back to the entrance. Walls don't matter here. Only a soul that stands at the entrance or
   * follows close behind the hero can prevent it.
   */
  override useThread(): 0 | 1 {
    const waiting = this.getSoul(origin);
    if (waiting) return this.refuseThread(waiting, "entrance");
    const behind = player.posOld && this.getSoul(player.posOld);
    if (behind && player.extraTurns <= 0 && pursues(behind)) return this.refuseThread(behind, "behind");

    player.teleportTarget = { map: this, pos: origin };
    log.animateEvent(this, "thread", player.pos, move_singledip, "struggle");
    player.incMoves();
    player.deed("escape");
    player.interrupt();
    log.analyticInc("thread");
    return 1;
  }

  private refuseThread(soul: Soul, where: "entrance" | "behind"): 0 {
    const who = soul.same(this.getMonster()) ? "monster" : "something";
    log.setCutkey(`labyrinth_${who}${where}`, { bgChar: soul.getImage() });
    return 0;
  }
}

function pursues(soul: Soul): boolean {
  if (soul.incapacitated() || soul.type === "princess") return false;
  return !soul.stat("tame") && !soul.stat("friend") && !soul.stat("inert");
}
