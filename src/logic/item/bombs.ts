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
  /** Lights a bomb. A bomb that is already lit keeps its countdown. Returns undefined if the bomb is in water. */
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

  /** Shortens a lit bomb's countdown by one turn. At 0, the bomb explodes. */
  litBomb(this: Item, map: Habitat): void {
    // A bomb in a sack on the ground has no tile, and its countdown stops.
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
