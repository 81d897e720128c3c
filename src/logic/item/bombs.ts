import { move_gone_instant, move_instant } from "../core/constants";
import type { Pos } from "../core/pos";
import type { Habitat } from "../map/habitat";
import { log } from "../run";
import { blast } from "./blast";
import type { Item } from "./item";
import { ItemUse } from "./use";

/** Turns from lighting to the blast. */
const burningTime = 2;

/** Lighting a bomb, putting it out, and its countdown. */
export abstract class ItemBombs extends ItemUse {
  /** Nothing when it lies in water. A bomb that burns already keeps its fuse. */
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

  /** One tick of a lit bomb. */
  litBomb(this: Item, map: Habitat): void {
    // Packed in a sack on the floor it has no tile, and waits.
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
