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

// Wishes of a player who knows what it wants. Each looks at the game and answers the next input towards its end,
// or nothing when that is reached or out of reach: a few of them, with `??` between, make a player.

/** A square, the name of a terrain, soul or item, or a test of the square that has it. */
export type Wanted = Pos | TerrainName | SoulName | ItemName | ((tile: Tile) => unknown);

/** The inputs that lead to the eight squares around the hero. */
export const steps = Object.keys(moveMap).filter((code) => code !== "5");

/** The input that takes up or lays down a thing of each category. */
export const slots: Record<string, string> = {
  misc: "Q",
  weapon: "W",
  armour: "E",
  accessory: "R",
  scroll: "T",
  coin: "Y",
};

/** Where the nearest one is, on all squares that the hero has seen on this map. It knows who has gone where since. */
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
 * Walks onto the square, or into whoever stands there: to talk, to strike, to feed. Through unknown land it
 * feels its way.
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

/** Strikes also whom a plain step would feed or befriend. */
export function strike(wanted: Wanted): string | undefined {
  const code = go(wanted);
  if (!code || !find(wanted)?.adjacent(player.pos)) return code;
  return Object.keys(specialMoveMap).find((special) => `${specialMoveMap[special]}` === `${moveMap[code]}`);
}

/** Walks to a thing and takes it up; a chest is opened. */
export function take(wanted: Wanted): string | undefined {
  const pos = find(wanted);
  const item = player.tile.getItem();
  if (!pos?.same(player.pos) || !item) return pos && go(pos);
  return item.type === "chest" ? "5" : slots[item.stat("category") ?? "misc"];
}

/** Lays down a thing that the hero holds. */
export function drop(type: ItemName): string | undefined {
  const item = player.hasItem(type);
  return item ? slots[item.stat("category") ?? "misc"] : undefined;
}

/** Uses a thing, or reads a scroll, that the hero holds. */
export function use(type: ItemName): string | undefined {
  if (player.getItem("misc")?.type === type) return "F";
  return player.getItem("scroll")?.type === type ? "G" : undefined;
}

/** Digs on, with a shovel, from the water that is nearest to the square. */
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

/** Goes back the way it came in. */
export function leave(): string | undefined {
  return player.map.isOpenMap() ? undefined : enter(origin);
}

/** What the compass shows in red, or in another colour. */
function signs(colour = colour_red): CompassCell[] {
  const { map, pos } = player;
  const rows = Object.values(map.compass.getDisplay(pos, map, map.compass.getTypeDirections(pos, map)));
  const cells = rows.flatMap((row) => Object.values(row));
  return cells.filter((cell) => cell?.colour === colour) as CompassCell[];
}

/** Entrances that the compass shows in pink: they may help on the way. */
export function detours(): Tile[] {
  return signs(colour_pink).flatMap((sign) => {
    const tile = sign.class === "quest" ? player.map.getTile(sign.pos) : undefined;
    return tile?.canEnter(player) ? [tile] : [];
  });
}

/**
 * The places to which it calls, the nearest first. Whoever carries a thing for a quest leaves the next one for later.
 * In the open, marks that ask to explore are no places to go to.
 */
export function callings(): Pos[] {
  const { map, pos, tile } = player;
  const laden = isAsked(player.getItem("misc"));
  return signs()
    .flatMap((sign) => (sign.class === "explore" && map.isOpenMap() ? [] : sign.pos))
    .filter((at) => {
      const item = map.getTile(at)?.getItem();
      if (laden && isAsked(item)) return false;
      return item || !at.same(pos) || tile.canEnter(player);
    })
    .sort((one, other) => one.distanceMoves(pos) - other.distanceMoves(pos));
}

/** Whether somebody waits for it. */
export function isAsked(item?: Item | null): boolean {
  return !!item?.stat("quest") || item?.type === "ingot";
}

/** Goes there, and in. */
export function follow(): string | undefined {
  const [goal] = callings();
  return goal && enter(goal);
}

/** Walks to where there is something to discover, in widening rings around the centre, or else the map's entrance. */
export function explore(centre?: Pos | null): string | undefined {
  const price = ({ tile, cost }: Way) => cost + 3 * tile.pos.distanceMoves(centre ?? origin);
  return cheapest(frontier(ways()), price)?.first;
}

interface Way {
  tile: Tile;
  cost: number;
  /** The first step on the way there. */
  first: string;
  /** Whether the hero can stand there, and go on. */
  open: boolean;
}

let latest: { run: typeof plot; taps: number; known: Map<string, Way> } | undefined;

/** The cheapest way to every square that the hero has seen and can reach or touch. Nothing moves between two inputs. */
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

/** What a step costs, in steps; nothing where it can't be taken, leads to another map, or meets one whom a quest is about. */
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

/** Steps lost on a soul in the way. */
function effort(soul: Soul): number {
  if (soul.stat("tame")) return 1;
  return soul.stat("immobile") ? 12 : 4;
}

/** Ways to squares from which there is something new to see. */
function frontier(known: Map<string, Way>): Way[] {
  return [...known.values()].filter(({ tile, first, open }) => first && open && unseen(tile));
}

/** Whether there are squares around this one that were never seen. Outside the walls of a map is nothing. */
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
