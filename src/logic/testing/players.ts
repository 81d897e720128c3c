import { getSquarePosArray } from "../core/helpers";
import { origin, type Pos } from "../core/pos";
import { actionMap, moveMap, specialMoveMap, tapMap } from "../engine/codes";
import type { Item } from "../item/item";
import { desertTasks, oceanTasks } from "../quest/sharedFields";
import { player, plot } from "../run";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";
import {
  detours,
  dig,
  enter,
  explore,
  find,
  go,
  isQuestItem,
  leave,
  redMarks,
  slots,
  steps,
  strike,
  take,
  use,
} from "./seek";

/** Returns a random number generator for a simulated player. It is independent of the game's random numbers. */
export function dice(seed: number): () => number {
  let state = (seed * 2654435761) >>> 0 || 1;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    state >>>= 0;
    return state / 0x1_0000_0000;
  };
}

const others = [...Object.keys(specialMoveMap), ...Object.keys(tapMap), ...Object.keys(actionMap), "5"];

/**
 * Returns a simulated player that acts at random. It mostly keeps walking in one direction, and sometimes presses a
 * random button.
 */
export function randomPlayer(seed: number): () => string {
  const roll = dice(seed);
  const any = (list: string[]) => list[Math.floor(roll() * list.length)];
  let heading = any(steps);
  return () => {
    const mood = roll();
    if (mood < 0.25) return any(others);
    if (mood < 0.5) heading = any(steps);
    return heading;
  };
}

/** Returns a simulated player that acts like a sensible beginner. It wants to survive and to explore the land. */
export function waryPlayer(seed: number): () => string {
  const beginner = new Beginner(seed);
  return () => beginner.next();
}

/**
 * Returns a simulated player with a goal. `wish` returns the next input, or undefined to explore. If the hero is
 * stuck, it takes a random step.
 */
export function seeker(seed: number, wish: () => string | undefined): () => string {
  const roll = dice(seed);
  const reckless = randomPlayer(seed);
  const trail: string[] = [];
  let clock = -1;
  return () => {
    const refused = plot.tapCount === clock;
    clock = plot.tapCount;
    const here = `${player.map.id}:${player.pos}`;
    trail.unshift(here);
    trail.length = Math.min(trail.length, 16);
    const lost = trail.filter((place) => place === here).length > 6 && roll() < 0.5;
    if (!refused && !lost) return wish() ?? explore() ?? leave() ?? reckless();
    const free = steps.filter((code) => {
      const at = player.pos.newOffset(...moveMap[code]);
      const tile = player.map.getTile(at);
      return tile && !tile.getSoul() && player.traverse(player.tile, tile, at);
    });
    return roll() < 0.9 && free.length ? free[Math.floor(roll() * free.length)] : reckless();
  };
}

/** How many steps the simulated beginner plans ahead: on open land (`wide`) and on maps with walls (`narrow`). */
const horizon = { wide: 7, narrow: 30 };

class Beginner {
  private readonly roll: () => number;
  private readonly reckless: () => string;
  /** Inputs that the player has tried since the game last accepted one. */
  private readonly refused = new Set<string>();
  private clock = -1;
  /** `sights` counts discoveries and kills. `at` is the value of `plot.tapCount` when `sights` last increased. */
  private news = { sights: 0, at: 0 };
  /** Interest in each goal, from 1 down to 0. It decreases with every attempt. */
  private readonly interest = new Map<string, number>();
  /**
   * The place on the compass to which the player is walking. It is remembered, because otherwise the player might
   * keep turning back.
   */
  private goal?: Pos;
  /** Ids of all items that the hero has ever held. */
  private readonly had = new Set<number>();

  constructor(seed: number) {
    this.roll = dice(seed);
    this.reckless = randomPlayer(seed + 1);
  }

  next(): string {
    if (plot.tapCount !== this.clock) this.refused.clear();
    this.clock = plot.tapCount;
    const sights = plot.exploreCount + player.killCount;
    if (sights !== this.news.sights) this.news = { sights, at: plot.tapCount };
    if (this.roll() < (this.wantsToLeave() ? 0.2 : 0.02)) return this.reckless();
    for (const code of this.wishes()) {
      if (!code || this.refused.has(code)) continue;
      this.refused.add(code);
      return code;
    }
    return this.reckless();
  }

  /** Returns the inputs worth trying now, the most urgent first. */
  private *wishes(): Generator<string | undefined> {
    const { tile, hp, map } = player;
    for (const { id } of player.getAllItems()) this.had.add(id);
    const most = player.stat("hpMax") ?? 3;
    const foes = getSquarePosArray(player.pos, 3).flatMap((pos) => {
      const soul = map.getSoul(pos);
      return soul && hostile(soul) ? soul : [];
    });
    const near = foes.filter((soul) => soul.pos.adjacent(player.pos));
    const harm = foes
      .filter((soul) => near.includes(soul) || soul.stat("ranged"))
      .reduce((sum, soul) => sum + blow(soul, player), 0);

    const meal = player.getItem("misc")?.stat("consume")?.heal ?? 0;
    if (meal > 0 && (player.poison || hp <= Math.max(most - meal, harm))) yield "F";
    if (hp <= harm || (near.length && hp <= most / 2)) {
      if (player.canPray()) yield "A";
      if (player.getItem("scroll")) yield "G";
    }

    // Leave the desert only when the hero has lost half of its hearts.
    if (player.overheating(-1) && hp <= most / 2) yield stepOff("desert");
    if (player.air >= 2 && player.drowning()) yield stepOff("water");

    // Run up stairs without stopping for enemies.
    const above = !map.isOpenMap() && find((at) => at.type === "stairs_up" && !isExit(at));
    if (above && hp > harm && this.once(`stairs ${map.id}`, 30)) yield enter(above);

    const odds = near.map((soul) => ({ soul, blows: soul.hp / blow(player, soul) }));
    odds.sort((a, b) => a.blows - b.blows);
    for (const { soul, blows } of odds) {
      const fed = soul.canTame(player) && player.feedThem(soul);
      if (fed || (Math.ceil(blows) - 1) * harm < hp) yield towards(soul.pos);
    }
    if (near.length) {
      if (tile.canEnter(player) && this.once("refuge", 3)) yield "5";
      yield this.away(near);
      if (player.getItem("misc") && this.once(`use ${player.getItem("misc")?.id}`, 3)) yield "F";
      for (const { soul } of odds) yield towards(soul.pos);
    }
    const { struggle } = player.steed ?? player;
    if (struggle) yield towards(struggle.pos);

    const floor = tile.getItem();
    const spare = floor?.stat("category") === "coin" && player.coins;
    if (floor && !spare && this.wants(floor) && this.once(`take ${floor.id}`, 2)) {
      yield floor.type === "chest" ? "5" : slots[floor.stat("category") ?? "misc"];
    }
    const mends =
      !player.restless() &&
      player.canRest() &&
      !player.poison &&
      !player.stat("goldLife") &&
      !player.heatExposed();
    if (!foes.length && hp < most && mends && this.once(`rest ${hp} ${plot.exploreCount}`, 8)) yield "L";
    if (!foes.length && player.getItem("scroll") && this.roll() < 0.05) yield "G";
    if (tile.canEnter(player) && !isExit(tile) && !player.stat("aquatic") && this.hope(door(tile)) > 0) {
      this.loseInterest(door(tile));
      yield "5";
    }
    if (!foes.length) yield* this.errands();
    const way = this.explore(foes);
    if (isExit(tile) && ((way?.worth ?? 0) < 2 || this.wantsToLeave())) yield "5";
    yield way?.first;
    if (tile.canEnter(player)) yield "5";
    for (const code of steps) if (this.roll() < 0.3) yield code;
  }

  /** Returns inputs that help with the current quest. */
  private *errands(): Generator<string | undefined> {
    const { map } = player;
    const favour = fishAsked() ? strike("fish") : waterAsked() ? bringWater() : undefined;
    if (favour && this.once(`favour ${plot.exploreCount}`, 30)) yield favour;
    const detour = detours().find((tile) => this.hope(door(tile)) > 0);
    if (detour && this.once(`detour ${detour.pos}`, 30)) yield enter(detour.pos);
    const called = redMarks();
    called.sort((one, other) => Number(other.same(this.goal)) - Number(one.same(this.goal)));
    // Try a place again if the hero now holds different items.
    const held = player.allItemsList().join();
    this.goal = called.find((at) => this.once(`calling ${map.id}:${at} ${held}`, 30));
    if (this.goal)
      yield this.goal.same(player.pos) && player.tile.getItem() ? take(this.goal) : enter(this.goal);
  }

  /** Returns the step that leads farthest away from the enemies. */
  private away(foes: Soul[]): string | undefined {
    const gap = ({ pos }: Tile) => Math.min(...foes.map((soul) => soul.pos.distanceMoves(pos)));
    let best: { code: string; gap: number } | undefined;
    for (const [code, tile] of ways(player.tile)) {
      const next = Math.max(...ways(tile).map(([, further]) => gap(further)));
      if (next > 1 && gap(tile) + next > (best?.gap ?? 0)) best = { code, gap: gap(tile) + next };
    }
    return best?.code;
  }

  /** Returns the first step towards the most valuable goal, taking the length of the way into account. */
  private explore(foes: Soul[]): { first: string; worth: number } | undefined {
    const { map, pos, tile } = player;
    const seen = new Map<string, number>([[`${pos}`, 0]]);
    let edge: { tile: Tile; cost: number; first: string }[] = [{ tile, cost: 0, first: "" }];
    let best: { first: string; worth: number; key: string } | undefined;
    const far = map.isOpenMap() ? horizon.wide : horizon.narrow;
    for (let depth = 0; depth < far && edge.length; depth++) {
      const found: typeof edge = [];
      for (const from of edge) {
        for (const code of steps) {
          const at = from.tile.pos.newOffset(...moveMap[code]);
          const next = map.getTile(at);
          if (!next?.visible) continue;
          const first = from.first || code;
          if (!from.first && this.refused.has(code)) continue;
          const soul = next.getSoul();
          const visible = soul && player.canSee(soul) ? soul : undefined;
          const cost = from.cost + this.toll(from.tile, next, visible, foes);
          if (cost >= (seen.get(`${at}`) ?? 40)) continue;
          seen.set(`${at}`, cost);
          const { key, value } = this.promise(next, visible);
          const wayOut = isExit(next) ? (this.wantsToLeave() ? 50 : 5) : 0;
          const worth = Math.max(value * this.hope(key), wayOut) - cost / 2 + this.roll() * 0.2;
          if (key && worth > (best?.worth ?? -99)) best = { first, worth, key };
          if (!visible || visible.stat("tame") || visible.stat("pushable"))
            found.push({ tile: next, cost, first });
        }
      }
      edge = found;
    }
    if (best) this.loseInterest(best.key, 0.1);
    return best;
  }

  private toll(from: Tile, to: Tile, soul: Soul | undefined, foes: Soul[]): number {
    const way = player.traverse(from, to, to.pos);
    if (!way) return to.type === "closed_door" && player.hasItem("key", true) ? 2 : 99;
    let cost = way === 2 ? 1 : 2.5;
    if (to.trap?.visible) cost += 8;
    if (to.type === "desert" && !player.stat("cool", true)) cost += 4 - player.exposureLimit();
    if (to.type === "water" && !player.stat("aquatic")) cost += player.map.isOpenMap() ? 3 : 10;
    if (soul && !soul.stat("tame") && !soul.isNpc() && !blow(player, soul)) return 99;
    if (soul?.stat("pushable")) cost += 2 * soul.hp;
    else if (soul?.stat("immobile") && !soul.isNpc()) cost += 6;
    for (const foe of foes) {
      if (foe.pos.adjacent(to.pos) && (foe.hp / blow(player, foe)) * blow(foe, player) >= player.hp)
        cost += 6;
    }
    return cost;
  }

  /** Returns how valuable a square is to the player, and its key in `interest`. */
  private promise(tile: Tile, soul: Soul | undefined): { key: string; value: number } {
    const { map } = player;
    const item = tile.getItem();
    if (soul?.type === "gatekeeper" && plot.successQuestCount >= plot.questsNeeded())
      return { key: `soul ${soul.id} open`, value: 60 };
    if (soul?.isNpc() || soul?.stat("friend")) return { key: `soul ${soul.id}`, value: 6 };
    if (soul && !soul.stat("tame") && !soul.stat("inert")) {
      if (soul.canTame(player) && player.feedThem(soul)) return { key: `soul ${soul.id}`, value: 9 };
      const easy = soul.hp <= blow(player, soul) && !soul.stat("spikes") && !soul.stat("contactPoison");
      return { key: `soul ${soul.id}`, value: easy ? 4 : 0 };
    }
    if (item && this.wants(item)) return { key: `item ${item.id}`, value: item.type === "chest" ? 18 : 12 };
    if (tile.canEnter(player) && !isExit(tile)) {
      if (player.stat("aquatic")) return { key: door(tile), value: 0 };
      const store = tile.isShopType();
      return { key: door(tile), value: store && !player.coins ? 4 : 11 };
    }
    const dark = getSquarePosArray(tile.pos, map.isOpenMap() ? 2 : 1).filter((at) => {
      const next = map.getTile(at);
      return map.isOpenMap() ? !next : next && !next.visible;
    }).length;
    return { key: `${map.id}:${tile.pos}`, value: dark ? 2 + Math.min(dark, 5) : 0 };
  }

  private wants(item: Item): boolean {
    if (!this.hope(`item ${item.id}`) || item.stat("noPickup")) return item.type === "chest";
    const category = item.stat("category") ?? "misc";
    if (category === "coin") return player.coins < player.maxCoins();
    if (player.freeSpace(item.type, true)) return true;
    // The hero has already exchanged this item for another one, and shouldn't take it back.
    if (this.had.has(item.id)) return false;
    const held = player.getItem(category);
    if (isQuestItem(item) && !isQuestItem(held)) return true;
    // The hero may need a key to get any further.
    if (item.type === "key") return held?.type !== "key" && !isQuestItem(held);
    const rank = (one: Item | null) => one?.stat(category === "weapon" ? "attack" : "defense") ?? 0;
    return category !== "misc" && category !== "scroll" && rank(item) > rank(held);
  }

  /** Whether the player should leave: nothing new has happened for a while, or the cave has begun to collapse. */
  private wantsToLeave(): boolean {
    return plot.tapCount > this.news.at + 12 || !!player.map.caveInNear();
  }

  /** Whether something was tried fewer than `times` times. Also counts one more attempt. */
  private once(key: string, times = 1): boolean {
    const hope = this.hope(key);
    this.loseInterest(key, 1 / times);
    return hope > 0.01;
  }

  private hope(key: string): number {
    return this.interest.get(key) ?? 1;
  }

  private loseInterest(key: string, part = 1): void {
    this.interest.set(key, Math.max(this.hope(key) - part, 0));
  }
}

/** Returns the damage of one blow in hearts, ignoring shields and luck. */
function blow(attacker: Soul, defender: Soul): number {
  return Math.max(attacker.attackStrength() - defender.defenseStrength(attacker.pierce()), 0);
}

/** Whether the hero needs fish for the ocean quest. The compass doesn't show the fish in the sea. */
function fishAsked(): boolean {
  const { ocean } = plot.quests;
  if (!ocean || ocean.complete || ocean.firstNpc || ocean.subQuest !== oceanTasks.fish) return false;
  return !player.hasItem("fish");
}

/** Whether the desert quest asks for water. */
function waterAsked(): boolean {
  const { desert } = plot.quests;
  if (!desert?.state || desert.complete || desert.subQuest !== desertTasks.reservoir) return false;
  return desert.map.same(player.map);
}

function bringWater(): string | undefined {
  const target = plot.quests.desert?.posReservoir;
  if (!target) return undefined;
  if (player.hasItem("shovel")) return dig(target);
  if (player.hasItem("bucket of water")) return go(target);
  return player.hasItem("bucket") ? (go("water") ?? use("bucket")) : undefined;
}

function hostile(soul: Soul): boolean {
  if (soul.isHero() || soul.isNpc() || soul.stat("tame") || soul.stat("inert") || !player.canSee(soul))
    return false;
  return soul.damagingAttack() && soul.aggression(player);
}

/** Returns the next step that leads off this terrain. */
function stepOff(terrain: string): string | undefined {
  const [near] = ways(player.tile).find(([, tile]) => tile.type !== terrain) ?? [];
  return near ?? go((tile) => tile.type !== terrain && !tile.getSoul() && !tile.impassable(player));
}

/** Returns the free squares around a tile, each with the input that leads there. */
function ways(tile: Tile): [code: string, tile: Tile][] {
  return steps.flatMap((code): [string, Tile][] => {
    const at = tile.pos.newOffset(...moveMap[code]);
    const next = tile.map.getTile(at);
    return next && !next.getSoul() && player.traverse(tile, next, at) === 2 ? [[code, next]] : [];
  });
}

function towards(pos: Pos): string | undefined {
  const { x, y } = pos.diff(player.pos);
  return steps.find((code) => moveMap[code][0] === Math.sign(x) && moveMap[code][1] === Math.sign(y));
}

/** Whether the tile is the exit of a cave or a building. */
function isExit({ map, pos }: Tile): boolean {
  return !map.isOpenMap() && pos.same(origin);
}

function door(tile: Tile): string {
  return `door ${tile.map.id}:${tile.pos}`;
}
