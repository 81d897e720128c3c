import type { CreatureName } from "../../data/creatures";
import type { MapName } from "../../data/maps";
import "../kinds";
import { beforeEach, describe, expect, test } from "vitest";
import type { StatOverrides } from "../../data/stats";
import { Pos } from "../core/pos";
import type { Habitat } from "../map/habitat";
import { Plot } from "../plot/plot";
import { prng, setRun } from "../run";
import { Beast } from "../soul/beast";
import type { Hero } from "../soul/hero";
import { Npc } from "../soul/npc";
import { alter, enter, give, ground, put } from "../testing/fixture";
import { stage } from "../testing/stage";
import type { Tile } from "../world/tile";
import { Item } from "./item";

let map: Habitat;
let hero: Hero;

function begin(rows: string[], type?: MapName, numbers = [0.9]): void {
  stage({ numbers });
  map = ground(rows, type);
  hero = enter(map, {}, 0, 0);
  setRun({ plot: new Plot("human") });
  Item.splinter = -1;
  prng.ledger = [];
}

const tileAt = (x: number, y: number) => map.getTile(new Pos(x, y)) as Tile;
const beast = (type: CreatureName, x: number, y: number, stats: StatOverrides = {}) => {
  const soul = alter(put(new Beast(type, map), map, x, y), stats);
  map.choir.birthSoul(soul);
  return soul;
};

/** Creates a bomb that explodes at the next tick. */
function bomb(x: number, y: number): Item {
  const item = new Item("bomb", map);
  tileAt(x, y).addItem(item);
  item.igniteBomb(new Pos(x, y), map, 1);
  return item;
}

const meadow = Array<string>(7).fill(".......");

describe("bombs", () => {
  beforeEach(() => begin(meadow));

  test("lighting a bomb drops it without using a turn, and the bomb explodes two turns later", () => {
    const [item] = give(hero, "bomb");
    expect(item.action(hero, map)).toBe(2);
    expect(tileAt(0, 0).getItem()).toBe(item);
    expect([item.type, item.fuse, hero.getItem("misc")]).toEqual(["lit bomb", 2, null]);
    put(hero, map, 6, 6);
    map.gizmos.tick();
    expect([item.fuse, item.getImage()]).toEqual([1, "bomb_lit_close"]);
    map.gizmos.tick();
    expect([item.destroyed(), tileAt(0, 0).trap?.type, map.gizmos.items.size]).toEqual([true, "hole", 0]);
  });

  test("a bomb that is put out and lit again starts a new countdown", () => {
    const item = bomb(3, 3);
    item.extinguishBomb(item.getTile()?.pos as Pos, map);
    expect([item.type, item.fuse, map.gizmos.items.size]).toEqual(["bomb", null, 0]);
    item.igniteBomb(new Pos(3, 3), map);
    expect(item.fuse).toBe(2);
  });

  test("an exploding bomb lights the next one, which explodes two turns later", () => {
    bomb(3, 3);
    const next = new Item("bomb", map);
    tileAt(3, 4).addItem(next);
    map.gizmos.tick();
    expect([next.type, next.fuse]).toEqual(["lit bomb", 2]);
    map.gizmos.tick();
    expect(next.destroyed()).toBe(false);
    map.gizmos.tick();
    expect(next.destroyed()).toBe(true);
  });

  test("a bomb doesn't count down while it is in a sack on the ground", () => {
    const [, item] = give(hero, "sack", "bomb", "bread");
    item.igniteBomb(hero.pos, map, 1);
    const sack = hero.hasItem("sack") as Item;
    hero.drop(sack);
    map.gizmos.tick();
    map.gizmos.tick();
    expect([map.gizmos.items.has(item.id), item.fuse]).toEqual([true, 1]);
    tileAt(0, 0).pickup(hero);
    map.gizmos.tick();
    expect([item.destroyed(), hero.getAllItems().includes(item)]).toEqual([true, false]);
  });
});

describe("explosions", () => {
  test("an explosion changes the terrain, and can uncover gold only on squares without an item", () => {
    begin(["f.^", "n.s", "c.~"], undefined, [0]);
    put(hero, map, 2, 2);
    tileAt(0, 1).addItem(new Item("bread", map));
    bomb(1, 1);
    prng.ledger = [];
    const reasons = () => prng.ledger?.map((draw) => draw.reason);
    hero.tile.deleteSoul(hero);
    map.gizmos.tick();
    expect([0, 1, 2].map((x) => [0, 1, 2].map((y) => tileAt(x, y).type))).toEqual([
      ["grass", "grass", "hill"],
      ["grass", "grass", "water"],
      ["field", "grass", "water"],
    ]);
    // The forest leaves a club behind. The two empty squares of grass each use a random number that decides whether gold
    // appears.
    expect(tileAt(0, 0).getItem()?.type).toBe("club");
    expect(reasons()).toEqual(["bomb splinter", "bomb gold", "bomb gold"]);
    expect([tileAt(1, 1).getItem()?.type, tileAt(0, 1).getItem()?.type]).toEqual(["coin1", "bread"]);
    expect(tileAt(2, 1).trap).toMatchObject({ type: "hole", visible: 1 });
  });

  test("an explosion breaks the outer walls of a building, but not the tiles on which NPCs stand", () => {
    begin(["___", "___", "#_#"], "map_hut");
    put(new Npc("shopkeeper", map), map, 2, 2);
    bomb(1, 1);
    put(hero, map, 0, 0);
    hero.hp = 9;
    map.gizmos.tick();
    expect([tileAt(2, 0).type, tileAt(2, 2).type, tileAt(2, 2).getSoul()?.hp]).toEqual(["grass", "wall", 10]);
  });

  test.each<[string, StatOverrides, number, number, number]>([
    ["takes two hearts from a creature next to it", {}, 0, 7, 0],
    ["takes fewer hearts from a creature with armour", { defense: 1.5 }, 0, 8.5, 0],
    ["doesn't hurt a creature whose defence is higher than the damage", { defense: 5 }, 0, 9, 0],
    ["uses up a creature's protection before its hearts", {}, 3, 9, 1],
    ["destroys solid objects", { inert: 1 }, 0, 0, 0],
  ])("an explosion %s", (_, stats, protect, hp, left) => {
    begin(meadow);
    const victim = beast("villager", 3, 4, { defense: 0, ...stats });
    Object.assign(victim, { hp: 9, protect });
    bomb(3, 3);
    map.gizmos.tick();
    expect([victim.hp, victim.protect]).toEqual([hp, left]);
    if (hp) expect([victim.pos, victim.stun]).toEqual([new Pos(3, 5), 2]);
  });

  test("an explosion doesn't throw a creature onto an occupied square, and hurts the steed instead of its rider", () => {
    begin(meadow);
    const [rider, wall] = [beast("villager", 3, 4), beast("cow", 3, 5)];
    const steed = new Beast("horse", map);
    rider.mount(steed);
    steed.hp = 5;
    rider.hp = 5;
    bomb(3, 3);
    map.gizmos.tick();
    expect([rider.pos.y, rider.hp, steed.hp, wall.pos.y]).toEqual([4, 5, 3, 5]);
  });
});
