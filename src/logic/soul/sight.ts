import { move_gone_instant } from "../core/constants";
import { aquaticSoul } from "../core/habits";
import type { Pos } from "../core/pos";
import { log, player, plot } from "../run";
import type { Tile } from "../world/tile";
import { SoulExposure } from "./exposure";
import type { Soul } from "./soul";

/** Which souls can see each other, and how they hide. */
export abstract class SoulSight extends SoulExposure {
  getHidden(targetTile: Tile = this.tile): boolean {
    if (this.unhidden) return false;
    if (!this.steed && !this.flying() && covered(this, targetTile)) return true;
    return !!this.hidden;
  }

  /** Reveals the soul. Returns true if the hero couldn't see it before and now can. */
  unhide(this: Soul, unhider?: Soul | null): boolean {
    const seen = this.seen();
    this.hidden = 0;
    this.unhidden = 1;
    if (seen || !this.seen()) return false;
    player.surprise = true;
    if (unhider?.isHero()) player.startle = this;
    return true;
  }

  /** Allows the soul to hide again. Returns undefined if a soul nearby is watching it. */
  rehide(this: Soul, oldPos?: Pos | null, newPos?: Pos | null): true | undefined {
    const seen = this.seen();
    const around = oldPos && newPos ? (oldPos.mutualNeighbours(newPos) ?? []) : [];
    for (const pos of around) {
      const watcher = this.map.getSoul(pos);
      if (watcher?.watches(this) && watcher.canSee(this) && (watcher.isHero() || this.canSee(watcher))) {
        return undefined;
      }
    }
    this.unhidden = 0;
    if (seen && !this.seen()) {
      log.soulMovement(this.map, this, this.pos, this.pos, move_gone_instant);
    }
    return true;
  }

  /** Whether this soul watches the other one. A soul can't hide while it is being watched. */
  watches(_soul: Soul): boolean {
    return true;
  }

  /** Whether the hero can see this soul. */
  seen(this: Soul): boolean {
    return player.canSee(this);
  }

  canSee(soul: Soul): boolean {
    if (this.same(soul)) return true;
    if (soul.same(this.steed)) return false;
    if (!soul.getHidden() || !this.enemyCheck(soul)) return true;
    if (soul.smokeActive()) return false;
    if (this.observant()) return true;
    if (!this.damp() || !soul.damp() || soul.hasItem("scuba")) return false;
    return !!this.stat("waterVision", true) || !!aquaticSoul(this.type, true);
  }

  smokeActive(): boolean {
    return !!this.smoke && this.smoke === this.tile.type;
  }

  observant(): boolean {
    return !!(
      this.stat("observant", true) ||
      (this.stat("eagle vision") && this.map.isOpenMap()) ||
      (this.stat("dark vision", true, true) && this.map.isCave())
    );
  }

  fillHidingPlace(soul: Soul): void {
    soul.land();
    this.hidingInside = soul;
    this.hidingTime = plot.time();
  }

  /**
   * Removes the soul that hides inside this one and returns it. A soul can't come out in the turn in which it went
   * in.
   */
  emptyHidingPlace(): Soul | undefined {
    if (this.hidingTime === plot.time()) return undefined;
    const guest = this.hidingInside;
    this.hidingInside = null;
    return guest ?? undefined;
  }

  /** Reveals the soul if it has a `hide` stat without the given terrain. */
  checkHidden(this: Soul, terrain: string = this.tile.type): void {
    const hide = this.stat("hide");
    if (this.hidden && hide && !(terrain in hide)) this.unhide();
  }

  /** Whether this soul can hide inside the other one. */
  canHideInside(soul: Soul): boolean {
    const place = soul.stat("hidingPlace");
    if (!place || soul.hidingInside) return false;
    return place === "flight" ? !!this.own.flight : place === "tiny" && this.own.size === 1;
  }
}

/** Whether a soul on foot is hidden by the terrain, water, its gear, its colour or smoke. */
function covered(soul: SoulSight, tile: Tile): boolean {
  const { type } = tile;
  return !!(
    (tile.own.allhide && (soul.own.size as number) <= 2) ||
    (soul.damp() && (soul.stat("aquatic", true) || soul.hasItem("scuba", true))) ||
    (type === "grass" && soul.hasItem("ghillie", true)) ||
    (type === "desert" && soul.hasItem("robe", true)) ||
    (soul.own.camo as Record<string, unknown> | undefined)?.[type] ||
    soul.smokeActive()
  );
}
