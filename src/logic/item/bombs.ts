import { move_gone_instant, move_instant } from "../core/constants";
import type { Pos } from "../core/pos";
import type { Habitat } from "../map/habitat";
import { log } from "../run";
import { blast } from "./blast";
import type { Item } from "./item";
import { ItemUse } from "./use";

/** Number of turns from lighting a bomb to its explosion. */
const burningTime = 2;

/** The part of `Item` that lights bombs, puts them out and counts down to the explosion. */
export abstract class ItemBombs extends ItemUse {
  /** Lights a bomb. Returns undefined if it is in water. A bomb that is already lit keeps its countdown. */
  igniteBomb(this: Item, _pos: Pos, map: Habitat, fuse?: number): 1 | undefined {
    if (this.getTile()?.type === "water") return undefined;
    map.gizmos.futz(this);
    this.changeType("lit bomb");
    this.fuse ||= fuse || burningTime;
    return 1;
  }

  extinguishBomb(this: Item, _pos: Pos, map: Habitat): void {
    map.gizmos.kaput(this);
    this.changeType("bomb");
    this.fuse = null;
  }

  /** Counts down a lit bomb by one turn, and explodes it at 0. */
  litBomb(this: Item, map: Habitat): void {
    // A bomb in a sack on the ground has no tile. It doesn't count down.
    const tile = this.getTile();
    if (!tile?.map.same(map)) return;

    const { pos } = tile;
    const onFloor = this.fuse === burningTime && !!this.tile;
    if (onFloor) log.itemMovement(map, this, pos, pos, move_gone_instant);
    this.fuse = (this.fuse ?? 0) - 1;
    if (onFloor) log.itemMovement(map, this, pos, pos, move_instant);
    if (this.fuse > 0) return;

    if (this.soul) this.soul.unsetItem(this, true);
    else tile.deleteItem(this, true);
    blast(this, tile);
  }
}
