import type { TrapName } from "../../data/trapdata";
import { move_gone, move_instant, move_state } from "../core/constants";
import { log, player } from "../run";
import type { Soul } from "../soul/soul";
import type { TileRecord } from "./tile/record";

const pits = new Set(["hole", "spike_pit", "spike_pit_poison"]);
const spikes = new Set(["spike_trap", "spike_pit", "spike_pit_poison"]);

/** A trap on one tile. It is invisible until it is revealed, except to observant souls. */
export class Trap {
  type: TrapName;
  /** 1 once the trap has been revealed. It is never hidden again. */
  visible: 0 | 1;
  tile: TileRecord;

  constructor(type: TrapName, tile: TileRecord, visible?: boolean | number) {
    this.type = type;
    this.visible = visible ? 1 : 0;
    this.tile = tile;
    if (this.visible) this.show(move_instant);
  }

  private show(speed: number): void {
    const { map, pos } = this.tile;
    log.trapMovement(map, this, pos, pos, speed, this.getAlpha(player));
  }

  /** Reveals the trap. If an observant hero could see it already, only its opacity changes. */
  reveal(): void {
    const seen = this.canSee(player);
    const hidden = !this.visible;
    this.visible = 1;
    if (!seen) this.show(move_instant);
    else if (hidden) this.show(move_state);
  }

  /** Shows the trap disappearing. The tile then removes the trap. */
  vanish(): void {
    this.show(move_gone);
  }

  getImage(): string {
    return this.type;
  }

  canSee(soul: Soul): boolean {
    return !!this.visible || soul.observant();
  }

  getAlpha(soul?: Soul | null): number {
    if (this.visible) return 1;
    return soul && this.canSee(soul) ? 0.7 : 0;
  }

  isPit(): boolean {
    return pits.has(this.type);
  }

  /** Springs the trap on a soul. Returns true if the soul dies. */
  trigger(soul: Soul): true | undefined {
    if (soul.isHero()) {
      log.analyticInc("triggerTrap", this.type);
      log.analyticInc("triggerTrap", "all");
    }
    if (spikes.has(this.type) && soul.loseHp(0.5, true)) {
      soul.killDesc = "You were impaled.";
      return true;
    }
    if (this.type === "spike_pit_poison") soul.poisoned(true, true);
    return undefined;
  }
}
