import { stuff } from "../../data/stuff";
import { getSquarePosArray } from "../core/helpers";
import { hasKey } from "../core/names";
import type { Pos } from "../core/pos";
import { arrayRand } from "../core/random";
import { log, player, plot, prng } from "../run";
import type { Tile } from "../world/tile";
import { EngineInput } from "./input";

/** A move that the hero makes by itself: nothing when the rule doesn't apply, 2 when it is free. */
export type AutoMove = 0 | 1 | 2 | undefined;

/** Moves that heroes make of their own accord, and the end of games that last too long. */
export abstract class EngineAutoMove extends EngineInput {
  /** The last automatic move came to nothing: the same rule would apply again, for ever. */
  private idle = false;

  /** What the hero does by itself, after an input and after each such move. */
  autoMove(): 1 | 2 | undefined {
    if (!player || player.dead()) return undefined;
    this.idle = false;
    const move = this.firstAutoMove();
    // An idle move ends the search, but in sudden death time passes whatever the hero does.
    return this.idle ? this.suddenDeath() || undefined : move;
  }

  /** The first rule that applies. */
  private firstAutoMove(): 1 | 2 | undefined {
    return (
      this.fall() ||
      this.steedMove() ||
      this.steedEat() ||
      this.mushroomBerserk() ||
      this.eatsFoodMove() ||
      this.greedyMove() ||
      this.suddenDeath() ||
      undefined
    );
  }

  /** Outside a building, and on no ground: the hero goes down to the land. */
  fall(): AutoMove {
    if (!player.tile.outsideBuilding()) return undefined;
    player.map.fall(player);
    log.analyticInc("fall");
    return plot.suddenDeath() ? 1 : 2;
  }

  steedMove(): AutoMove {
    const { steed, startle } = player;
    const attacker = steed?.aggressor;
    let spook = attacker && steed.stat("fear")?.[attacker.type] ? attacker.pos : undefined;
    let fleeing: "Steed" | "Hero" = "Steed";
    if (startle && (player.stat("skittish") || player.stat("fury"))) {
      spook = startle.pos;
      fleeing = "Hero";
    }
    player.startle = null;
    if (!spook) return undefined;

    if (player.stat("fury")) {
      const soul = player.map.getSoul(spook);
      if (!soul || !player.berserkTarget(soul, true, true)) return undefined;
      if (log.onetime("automoveBerserk")) log.minorCutkey("automoveBerserk");
      const result = this.strikeOut(spook);
      // A startle is used up, so the next search differs.
      if (startle) this.idle = false;
      return result;
    }
    const draws = prng.useCount;
    if (!player.flee(spook, true)) {
      this.idle = !startle && prng.useCount === draws;
      return 2;
    }
    const scene = `automoveFlee${fleeing}` as const;
    if (log.onetime(scene)) log.minorCutkey(scene);
    return 1;
  }

  steedEat(): AutoMove {
    const { steed, tile, map } = player;
    const food = tile.getItem();
    if (!steed || !food || !steed.canEat(food) || !map.claim(steed, tile)) return undefined;
    if (log.onetime("automoveSteedEat")) {
      log.minorCutkey("automoveSteedEat", { bgChar: steed.getImage(), thought1: food.getImage() });
    }
    return food.action(steed, map, true);
  }

  mushroomBerserk(): AutoMove {
    if (!player.enraged) return undefined;
    const pos = player.berserkPos(true, true);
    if (!pos) return undefined;
    this.strikeOut(pos);
    return player.motionless() ? 1 : 2;
  }

  /** An animal form eats what it likes: out of the bag, from under its feet, from next to it. */
  eatsFoodMove(): AutoMove {
    const likes = player.stat("eats");
    if (!likes) return undefined;
    const liked = (type?: string) => !!type && !!likes[type];
    for (const type of Object.keys(likes)) {
      if (hasKey(stuff, type) && player.getItem(stuff[type].category)?.type === type) return this.eatHeld();
    }
    if (liked(player.tile.getItem()?.type) && player.map.claim(player, player.tile)) {
      player.tile.pickup(player, null, { force: true });
      player.land();
      return this.eatHeld();
    }
    const tiles = this.reachable((tile) => liked(tile.getItem()?.type) && !tile.getSoul()?.isNpc());
    if (!tiles.length) return undefined;
    if (log.onetime("automoveFoodMove")) log.minorCutkey("automoveFoodMove");
    return this.strikeOut(arrayRand(tiles).pos);
  }

  greedyMove(): AutoMove {
    if (!player.stat("greedy") || player.hallucinate || player.map.isSafe()) return undefined;
    const tiles = this.reachable((tile) => tempts(tile) && !tile.stat("buyTile") && freeToTake(tile));
    if (!tiles.length) return undefined;
    const { struggle } = player;
    const started = struggle && tiles.find((tile) => tile.pos.same(struggle.pos));
    const { pos } = started ?? arrayRand(tiles);
    if (log.onetime("automoveGreedy")) log.minorCutkey("automoveGreedy");
    return this.strikeOut(pos);
  }

  suddenDeath(): 1 | undefined {
    return plot.suddenDeath() ? 1 : undefined;
  }

  /** Goes at a square next to the hero, whatever stands there. */
  private strikeOut(pos: Pos): 1 | 2 {
    const { x, y } = pos.diff(player.pos);
    const draws = prng.useCount;
    if (this.movePlayerInternal(x, y, { specialMove: true })) return 1;
    this.idle = prng.useCount === draws;
    return 2;
  }

  private eatHeld(): 1 | 2 {
    if (this.action("misc")) return 1;
    this.idle = true;
    return 2;
  }

  /** The wanted ones of the tiles around that the hero could step onto, in list order. */
  private reachable(wanted: (tile: Tile) => boolean): Tile[] {
    const { map, tile, pos } = player;
    return getSquarePosArray(pos, 1, 1).flatMap((at) => {
      const next = map.getTile(at);
      const fits = next && !next.outsideBuilding() && wanted(next) && player.traverse(tile, next, at);
      return fits ? [next] : [];
    });
  }
}

function freeToTake(tile: Tile): boolean {
  const soul = tile.getSoul();
  return !soul || !(soul.isNpc() || soul.stat("saykey") || soul.stat("inactive"));
}

/** Gold, or coins while there is room for them. */
function tempts(tile: Tile): boolean {
  const item = tile.getItem();
  if (!item) return false;
  if (item.type === "gold") return !player.getItem("misc");
  return item.stat("category") === "coin" && player.coins < player.maxCoins();
}
