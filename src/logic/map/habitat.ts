import type { MapName } from "../../data/maps";
import type { Pos } from "../core/pos";
import type { Result } from "../core/result";
import { log, plot } from "../run";
import type { Soul } from "../soul/soul";
import { HabitatInteractions } from "./interactions";
import { resolve } from "./move/stages";
import type { MoveFlags } from "./move/step";
import type { HabitatOptions } from "./record";

/**
 * A map in play: the tiles created so far, the souls on them, and the map from which it is entered. The base classes
 * in this folder hold its rules, one subject each, and `move/` holds the rules for a step. Maps with rules of their
 * own, such as caves and stores, are subclasses.
 */
export class Habitat extends HabitatInteractions {
  override init(type: MapName, options: HabitatOptions = {}): void {
    this.parent = options.parentMap;
    super.init(type, options);
    if (this.plan.preGen) this.spawnAhead();
  }

  /** Frees the map when the whole game is destroyed. Souls and items need no clean-up of their own. */
  destroy(): void {
    this.choir.destroy();
    this.plan = null as never;
  }

  /** Called when this map becomes the current one. */
  activate(): void {
    this.lastActivate = plot.time();
    this.startRobCount = plot.robCount;
    plot.arrive(this);
    this.countVisit("enterMap");
    if (this.onetime("visit")) this.countVisit("uniqueMap");
  }

  private countVisit(counter: string): void {
    log.analyticInc(counter, "category", this.getCategory());
    log.analyticInc(counter, "type", this.type);
    log.analyticInc(counter, "all");
  }

  /** Called when another map becomes the current one. */
  deactivate(_newMap?: Habitat): void {
    plot.leave(this);
  }

  /** Plays one world turn on this map. */
  tick(): void {
    this.choir.tick();
    if (this.isOpenMap()) this.spawnEdges();
    this.gizmos.tick();
    this.compass.cleanup();
    this.ticks++;
    plot.mapTick(this);
  }

  /**
   * Makes one step of a soul onto a neighbouring square. Returns 0 if the step is refused, 1 if it uses the turn, and
   * 2 if it doesn't.
   */
  move(attacker: Soul, posDest: Pos, flags: MoveFlags = {}): Result {
    const offhand = flags.berserk && attacker.stat("fury");
    if (offhand) attacker.switchOffhand();
    const result = this.moveInternal(attacker, posDest, flags);
    if (offhand) attacker.switchOffhand();
    if (result) {
      attacker.incMoves();
      attacker.interrupt();
    }
    return result;
  }

  /** Runs the stages of a step. `move` calls this once. If the hero mounts a beast, the stages run a second time. */
  moveInternal(attacker: Soul, posDest: Pos, flags: MoveFlags): Result {
    return resolve(this, attacker, posDest, flags);
  }
}
