import type { SoulName } from "../../data/npcs";
import type { ItemName } from "../../data/stuff";
import type { TerrainName } from "../../data/terrain";
import { colour_pink, colour_red } from "../core/constants";
import { origin, Pos } from "../core/pos";
import { moveMap, specialMoveMap } from "../engine/codes";
import type { Item } from "../item/item";
import { player, plot } from "../run";
import type { Soul } from "../soul/soul";
import type { CompassCell } from "../world/compass";
import type { Tile } from "../world/tile";

// Building blocks for simulated players that have a goal. Functions such as `go` return the next input towards their
// goal, or undefined if the goal is reached or out of reach. Combine several of them with `??`.

/** The goal of a simulated player: a position, the name of a terrain, soul or item, or a test for a tile. */
export type Wanted = Pos | TerrainName | SoulName | ItemName | ((tile: Tile) => unknown);

/** The inputs for a step to one of the eight squares around the hero. */
export const steps = Object.keys(moveMap).filter((code) => code !== "5");

/** The input that picks up or drops an item, by the item's category. */
export const slots: Record<string, string> = {
  misc: "Q",
  weapon: "W",
  armour: "E",
  accessory: "R",
  scroll: "T",
  coin: "Y",
};

/**
 * Returns the position of the nearest match on this map. Only squares that the hero has seen count. A soul on such a
 * square is found even if it is out of the hero's view.
 */
export function find(wanted: Wanted): Pos | undefined {
  if (wanted instanceof Pos) return wanted;
  const fits = test(wanted);
  const known = ways();
  const far = (pos: Pos) => known.get(`${pos}`)?.cost ?? 1000 + pos.distanceMoves(player.pos);
  return cheapest(
    player.map.getAllPos().filter((pos) => {
      const tile = player.map.getTile(pos);
      return tile?.visible && fits(tile);
    }),
    far,
  );
}

function test(wanted: Exclude<Wanted, Pos>): (tile: Tile) => unknown {
  if (typeof wanted !== "string") return wanted;
  return (tile) => {
    const soul = tile.getSoul();
    return tile.type === wanted || tile.getItem()?.type === wanted || (soul?.type === wanted && !soul.hidden);
  };
}

/**
 * Walks to the goal. If somebody stands there, the last step talks to them, attacks them or feeds them. If no way is
 * known yet, explores the land in that direction.
 */
export function go(wanted: Wanted): string | undefined {
  const pos = find(wanted);
  if (!pos || pos.same(player.pos)) return undefined;
  const known = ways();
  const way =
    known.get(`${pos}`) ??
    cheapest(frontier(known), ({ tile, cost }) => cost / 2 + tile.pos.distanceMoves(pos));
  return way?.first;
}

/** Like `go`, but attacks the soul if a normal step would feed it. */
export function strike(wanted: Wanted): string | undefined {
  const code = go(wanted);
  if (!code || !find(wanted)?.adjacent(player.pos)) return code;
  return Object.keys(specialMoveMap).find((special) => `${specialMoveMap[special]}` === `${moveMap[code]}`);
}

/** Walks to an item and picks it up. If the item is a chest, opens it. */
export function take(wanted: Wanted): string | undefined {
  const pos = find(wanted);
  const item = player.tile.getItem();
  if (!pos?.same(player.pos) || !item) return pos && go(pos);
  return item.type === "chest" ? "5" : slots[item.stat("category") ?? "misc"];
}

/** Drops an item that the hero holds. */
export function drop(type: ItemName): string | undefined {
  const item = player.hasItem(type);
  return item ? slots[item.stat("category") ?? "misc"] : undefined;
}

/** Uses an item or reads a scroll that the hero holds. */
export function use(type: ItemName): string | undefined {
  if (player.getItem("misc")?.type === type) return "F";
  return player.getItem("scroll")?.type === type ? "G" : undefined;
}

/** Digs with a shovel, starting at the shore that is nearest to the target. */
export function dig(target: Pos): string | undefined {
  const bank = cheapest(
    player.map.getAllPos().filter((pos) => {
      const tile = player.map.getTile(pos);
      if (!tile?.visible || tile.type === "water" || tile.getSoul()?.isNpc()) return false;
      return tile.stat("canDig")?.water && player.map.surroundings(pos, null, true).water;
    }),
    (pos) => pos.distanceExact(target),
  );
  return bank && (bank.same(player.pos) ? use("shovel") : go(bank));
}

/** Walks to an entrance that is open to the hero, and goes in. */
export function enter(wanted: Wanted): string | undefined {
  const pos = find(wanted instanceof Pos ? wanted : (tile) => tile.canEnter(player) && test(wanted)(tile));
  return pos?.same(player.pos) ? "5" : pos && go(pos);
}

/** Leaves the current map through its entrance. Does nothing on open land. */
export function leave(): string | undefined {
  return player.map.isOpenMap() ? undefined : enter(origin);
}

/** Returns everything that the compass shows in this colour. */
function compassMarks(colour = colour_red): CompassCell[] {
  const { map, pos } = player;
  const rows = Object.values(map.compass.getDisplay(pos, map, map.compass.getTypeDirections(pos, map)));
  const cells = rows.flatMap((row) => Object.values(row));
  return cells.filter((cell) => cell?.colour === colour) as CompassCell[];
}

/** Returns the entrances that the compass shows in pink. They lead to places that can help with the quest. */
export function detours(): Tile[] {
  return compassMarks(colour_pink).flatMap((sign) => {
    const tile = sign.class === "quest" ? player.map.getTile(sign.pos) : undefined;
    return tile?.canEnter(player) ? [tile] : [];
  });
}

/**
 * Returns the places that the compass shows in red, nearest first. If the hero already carries an item for a quest,
 * other such items are left out. On open land, marks that only ask the player to explore are left out, too.
 */
export function redMarks(): Pos[] {
  const { map, pos, tile } = player;
  const laden = isQuestItem(player.getItem("misc"));
  return compassMarks()
    .flatMap((sign) => (sign.class === "explore" && map.isOpenMap() ? [] : sign.pos))
    .filter((at) => {
      const item = map.getTile(at)?.getItem();
      if (laden && isQuestItem(item)) return false;
      return item || !at.same(pos) || tile.canEnter(player);
    })
    .sort((one, other) => one.distanceMoves(pos) - other.distanceMoves(pos));
}

/** Whether a quest needs this item. */
export function isQuestItem(item?: Item | null): boolean {
  return !!item?.stat("quest") || item?.type === "ingot";
}

/** Walks to the nearest place that the compass shows in red, and goes in. */
export function follow(): string | undefined {
  const [goal] = redMarks();
  return goal && enter(goal);
}

/** Walks to the best place to discover something new, preferably near `centre`. The default is the map's origin. */
export function explore(centre?: Pos | null): string | undefined {
  const price = ({ tile, cost }: Way) => cost + 3 * tile.pos.distanceMoves(centre ?? origin);
  return cheapest(frontier(ways()), price)?.first;
}

interface Way {
  tile: Tile;
  cost: number;
  /** The input for the first step. */
  first: string;
  /** Whether the hero can walk on beyond `tile`, and not only up to it. */
  open: boolean;
}

let latest: { run: typeof plot; taps: number; known: Map<string, Way> } | undefined;

/**
 * Returns the cheapest way to every square that the hero has seen and can reach. The result is kept until the next
 * input, because nothing moves before that.
 */
function ways(): Map<string, Way> {
  if (latest?.run !== plot || latest.taps !== plot.tapCount) {
    latest = { run: plot, taps: plot.tapCount, known: search() };
  }
  return latest.known;
}

function search(): Map<string, Way> {
  const { map, tile, pos } = player;
  const known = new Map<string, Way>();
  const byCost: Way[][] = [[{ tile, cost: 0, first: "", open: true }]];
  for (let cost = 0; cost < byCost.length; cost++) {
    for (const way of byCost[cost] ?? []) {
      const key = `${way.tile.pos}`;
      if (known.has(key)) continue;
      known.set(key, way);
      if (!way.open) continue;
      for (const code of steps) {
        const at = way.tile.pos.newOffset(...moveMap[code]);
        const next = map.getTile(at);
        if (!next?.visible || at.same(pos)) continue;
        const toll = tollOf(way.tile, next);
        const total = cost + (toll ?? 1);
        byCost[total] ??= [];
        byCost[total].push({ tile: next, cost: total, first: way.first || code, open: toll !== undefined });
      }
    }
  }
  return known;
}

/**
 * Returns the cost of a step. Returns undefined if the hero can't take it, if it leads to another map, or if an NPC
 * or a quest's creature stands there.
 */
function tollOf(from: Tile, to: Tile): number | undefined {
  const soul = to.getSoul();
  const visible = soul && player.canSee(soul) ? soul : undefined;
  if (visible?.isNpc() || visible?.quest || to.outsideBuilding()) return undefined;
  if (player.map.isSafe() && to.canEnter(player)) return undefined;
  const way = player.traverse(from, to, to.pos);
  if (!way) return to.type === "closed_door" && player.hasItem("key", true) ? 2 : undefined;
  const drowns = to.type === "water" && !player.map.isOpenMap() && !player.stat("aquatic");
  return (
    (way === 2 ? 1 : 3) + (to.trap?.visible ? 8 : 0) + (drowns ? 10 : 0) + (visible ? effort(visible) : 0)
  );
}

/** Returns how many steps it costs to get past a soul. */
function effort(soul: Soul): number {
  if (soul.stat("tame")) return 1;
  return soul.stat("immobile") ? 12 : 4;
}

/** Returns the ways to squares that have unexplored neighbours. */
function frontier(known: Map<string, Way>): Way[] {
  return [...known.values()].filter(({ tile, first, open }) => first && open && unseen(tile));
}

/**
 * Whether some squares around this one are still unexplored. On maps with walls there is nothing outside, so missing
 * tiles don't count.
 */
function unseen({ map, pos }: Tile): boolean {
  return map.around(pos).some((tile) => (tile ? !tile.visible : map.isOpenMap()));
}

function cheapest<T>(list: T[], price: (one: T) => number): T | undefined {
  let best: { one: T; cost: number } | undefined;
  for (const one of list) {
    const cost = price(one);
    if (cost < (best?.cost ?? Number.POSITIVE_INFINITY)) best = { one, cost };
  }
  return best?.one;
}
