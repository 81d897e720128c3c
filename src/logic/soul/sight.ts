import { move_gone_instant } from "../core/constants";
import { aquaticSoul } from "../core/habits";
import type { Pos } from "../core/pos";
import { log, player, plot } from "../run";
import type { Tile } from "../world/tile";
import { SoulExposure } from "./exposure";
import type { Soul } from "./soul";

/** Who sees whom, and how souls hide. */
export abstract class SoulSight extends SoulExposure {
  getHidden(targetTile: Tile = this.tile): boolean {
    if (this.unhidden) return false;
    if (!this.steed && !this.flying() && covered(this, targetTile)) return true;
    return !!this.hidden;
  }

  /** Shows itself. True when the hero could not see the soul before and can now. */
  unhide(this: Soul, unhider?: Soul | null): boolean {
    const seen = this.seen();
    this.hidden = 0;
    this.unhidden = 1;
    if (seen || !this.seen()) return false;
    player.surprise = true;
    if (unhider?.isHero()) player.startle = this;
    return true;
  }

  /** True when the soul may hide again; nothing when someone next to its step watches it. */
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

  /** Whether it keeps an eye on the soul, so that the soul can't slip away. */
  watches(_soul: Soul): boolean {
    return true;
  }

  /** Whether the hero sees it. */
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

  /** The soul that comes out. Nobody does in the turn in which it went in. */
  emptyHidingPlace(): Soul | undefined {
    if (this.hidingTime === plot.time()) return undefined;
    const guest = this.hidingInside;
    this.hidingInside = null;
    return guest ?? undefined;
  }

  /** Its terrain changes: it may lose its cover. */
  checkHidden(this: Soul, terrain: string = this.tile.type): void {
    const hide = this.stat("hide");
    if (this.hidden && hide && !(terrain in hide)) this.unhide();
  }

  /** Whether this soul fits into the other. */
  canHideInside(soul: Soul): boolean {
    const place = soul.stat("hidingPlace");
    if (!place || soul.hidingInside) return false;
    return place === "flight" ? !!this.own.flight : place === "tiny" && this.own.size === 1;
  }
}

/** Terrain, water, gear, colour or smoke that hides a soul on foot. */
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
