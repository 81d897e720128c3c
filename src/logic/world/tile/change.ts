import { type TerrainName, terrain } from "../../../data/terrain";
import { move_doubledip, move_gone_instant, move_instant, move_state } from "../../core/constants";
import { Item } from "../../item/item";
import { log, plot } from "../../run";
import type { Soul } from "../../soul/soul";
import type { Side } from "./images";
import { TileSouls } from "./souls";

const sides: Side[] = ["N", "E", "S", "W"];
const doors = new Set(["closed_door", "open_door"]);
const fireplaces = new Set(["lit_fireplace", "unlit_fireplace"]);

interface TerrainChange {
  /** Change the tile even if it already has this type, or if it is a portal. */
  force?: boolean;
  /** Whether the tile was dark before the caller changed the light. */
  oldDark?: boolean;
  /** Don't redraw the tile and its decorations, because the caller does that. */
  quiet?: boolean;
  /** Keep the tile hidden if the hero hasn't seen it yet. Otherwise the change reveals it. */
  unseen?: boolean;
}

/** The part of `Tile` that changes its terrain. During play, the terrain only changes through `changeType`. */
export abstract class TileChange extends TileSouls {
  /**
   * Changes the terrain and updates everything that depends on it. Returns true if the soul on the tile dies, and
   * undefined if there was nothing to change.
   */
  changeType(
    newType?: TerrainName | null,
    killer?: Soul | null,
    { force, oldDark, quiet, unseen }: TerrainChange = {},
  ): true | null | undefined {
    const { map, pos, type: oldType } = this;
    let type = newType || oldType;
    if ((this.portal && !force) || this.outsideBuilding()) type = oldType;

    const dark = this.isDark();
    const wasDark = oldDark ?? dark;
    const same = type === oldType && wasDark === dark;
    if (same && !force) return undefined;

    this.unsee();
    const relights = !quiet && !terrain[oldType]?.lightens !== !terrain[type]?.lightens;
    const around = relights ? map.getAdjacentTiles(pos).map((tile) => ({ tile, dark: tile.isDark() })) : [];
    const doorTrigger = oldType === "closed_door" && !same;
    if (!quiet && !same) this.hideTerrain(wasDark);
    if (!quiet && !same) this.damageSurroundings(oldType);
    if (type !== oldType) this.getSoul()?.checkHidden(type);
    this.type = type;
    if (this.visible || !unseen) this.see(true);

    if (!quiet && this.visible) this.showTerrain();
    // If a light was added or removed, redraw the neighbours that have become lit or dark.
    for (const { tile, dark: before } of around) tile.changeType(null, killer, { oldDark: before, unseen });
    if (this.trap && (type === "water" || (this.trap.isPit() && !terrain[type]?.canHole))) this.deleteTrap();
    map.plan.updateWeighting(pos, !this.impassable());
    if (doorTrigger) plot.doorOpen(map, pos);
    return this.check(null, killer);
  }

  /**
   * Removes the decorations that belong to the old terrain. A door's frame is drawn on the wall above the door, and a
   * fireplace's base on the tile below it.
   */
  private damageSurroundings(oldType: TerrainName): void {
    if (doors.has(oldType)) {
      const above = this.map.getTile(this.pos.newOffset(-1, 0));
      if (above?.type === "wall") above.damageDecoration();
    }
    if (fireplaces.has(oldType)) this.map.getTile(this.pos.newOffset(1, 0))?.damageDecoration();
    this.damageDecoration();
  }

  /** Digs a hole. The first hole in a tile may turn up a coin. */
  dig(soul?: Soul | null): void {
    this.addTrap("hole", true);
    if (this.dug) return;
    this.dug = true;
    if (this.item || !Item.digGold()) return;
    const coin = new Item("coin1", this.map);
    coin.animateEvent(this.map, this.pos, move_doubledip, "coin");
    if (soul?.isHero()) this.dropCoins(soul.addCoins(1));
    else this.addItem(coin);
  }

  hideTerrain(dark?: boolean): void {
    this.sendTerrain(move_gone_instant, dark);
  }

  showTerrain(): void {
    this.sendTerrain(move_instant);
  }

  /** Updates the four edge images of this tile without removing them first. */
  restateTerrain(): void {
    this.sendTerrain(move_state);
  }

  private sendTerrain(speed: number, dark?: boolean): void {
    if (log.silent) return;
    for (const side of sides) {
      const { name, alpha, state, framerate } = this.getQuadImage(side, dark);
      const look = { name, alpha, state, framerate };
      log.movement(this.map, this.pos, { ...look, type: `terrain_${side}`, speed });
    }
  }

  damageDecoration(destructible?: boolean): void {
    if (log.silent && !this.decoration) return;
    const shown = this.getDecoration(destructible, true);
    if (!shown) return;
    log.movement(this.map, this.pos, { name: shown, type: "decoration", speed: move_gone_instant });
    this.decoration = null;
  }
}
