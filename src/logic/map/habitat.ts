import type { MapName } from "../../data/maps";
import type { Pos } from "../core/pos";
import type { Result } from "../core/result";
import { log, plot } from "../run";
import type { Soul } from "../soul/soul";
import { resolve } from "./move/stages";
import type { MoveFlags } from "./move/step";
import type { HabitatOptions } from "./record";
import { HabitatServices } from "./services";

/** A live map: its tiles so far, the souls that act on them, and the way back out. */
export class Habitat extends HabitatServices {
  override init(type: MapName, options: HabitatOptions = {}): void {
    this.parent = options.parentMap;
    super.init(type, options);
    if (this.plan.preGen) this.spawnAhead();
  }

  /** The whole game is torn down: tiles, souls and items go with the map, one by one they need no farewell. */
  destroy(): void {
    this.choir.destroy();
    this.plan = null as never;
  }

  /** This map becomes the current one. */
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

  /** Another map becomes the current one. */
  deactivate(_newMap?: Habitat): void {
    plot.leave(this);
  }

  /** One world turn of the map. */
  tick(): void {
    this.choir.tick();
    if (this.isOpenMap()) this.spawnEdges();
    this.gizmos.tick();
    this.compass.cleanup();
    this.ticks++;
    plot.mapTick(this);
  }

  /** One step of one soul onto a square next to it: 0 refused, 1 a turn used, 2 a free action. */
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

  /** The stages of one step; called by `move`, and once more when the hero mounts. */
  moveInternal(attacker: Soul, posDest: Pos, flags: MoveFlags): Result {
    return resolve(this, attacker, posDest, flags);
  }
}
