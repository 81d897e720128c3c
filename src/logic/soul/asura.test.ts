import { beforeEach, describe, expect, test } from "vitest";
import { Item } from "../item/item";
import type { Habitat } from "../map/habitat";
import { player, plot, prng } from "../run";
import { enter, ground, put } from "../testing/fixture";
import { type Call, stage } from "../testing/stage";
import { Asura } from "./asura";
import { Beast } from "./beast";
import { Npc } from "./npc";

let map: Habitat;
let asura: Asura;
let fires: string[];
let forced: boolean;
let logCalls: Call[];

beforeEach(() => {
  forced = false;
  ({ logCalls } = stage({
    numbers: [0],
    plot: {
      suddenDeath: () => forced,
      grabBag: (_name, size) => (size === 10 ? 1 : 0),
      actionCount: 0,
      lastQuestEndActionCount: 0,
      lastQuestStartActionCount: 0,
      asuraActions: null,
    },
  }));
  map = ground(["...", "...", "..."]);
  enter(map, {}, 1, 1);
  asura = new Asura("asura", map);
  fires = [];
  Item.cast.fire = (pos) => void fires.push(String(pos));
});

test.each([
  ["the god Asura can't appear during the first 50 actions of a game", 0, 0, 0, -50],
  ["if a quest began 70 actions ago, the god Asura has been free to appear for 20 actions", 100, 20, 30, 20],
  [
    "if a quest began 270 actions ago, the god Asura has been free to appear for 220 actions",
    300,
    20,
    30,
    220,
  ],
])("%s", (_, actionCount, end, start, late) => {
  Object.assign(plot, { actionCount, lastQuestEndActionCount: end, lastQuestStartActionCount: start });
  expect(Asura.lateActionsCount()).toBe(late);
});

describe("the god Asura", () => {
  test("the asura appears next to the hero, and burns the squares around itself in its next turn", () => {
    prng.ledger = [];
    expect([asura.ai(), prng.ledger.length]).toEqual([1, 8]);
    expect([asura.map, asura.pos.adjacent(player.pos)]).toEqual([map, 1]);
    expect(fires).toEqual([]);
    asura.ai();
    expect(fires).toEqual([String(asura.pos)]);
    expect(map.choir.getSoul(asura.id)).toBe(asura);
  });

  test("an asura that comes from another map is shown after its fire", () => {
    new Asura("asura", ground(["."])).ai();
    const shown = logCalls.filter(({ args }) => args[0] === map).map(({ name }) => name);
    expect(shown.slice(-2)).toEqual(["animateEvent", "soulMovement"]);
  });

  test("Asura may stay away at first, but always comes once the game has gone on for long enough", () => {
    Object.assign(plot, { actionCount: 60 });
    expect(asura.ai()).toBeUndefined();
    Object.assign(plot, { actionCount: 180 });
    expect(asura.ai()).toBe(1);
  });

  test("in sudden death, the asura acts twice and may crush a beast to take its square, but never an NPC", () => {
    forced = true;
    const pigs: Beast[] = [];
    for (const { pos } of map.getAdjacentTiles(player.pos)) {
      const pig = new Beast("pig", map);
      map.choir.birthSoul(pig);
      pigs.push(put(pig, map, pos.x, pos.y));
    }
    expect([asura.ai(), fires.length]).toEqual([1, 1]);
    expect(pigs.filter((pig) => pig.dying)).toHaveLength(1);
    for (const pig of pigs) pig.tile.deleteSoul(pig);
    asura.tile.deleteSoul(asura);
    for (const { pos } of map.getAdjacentTiles(player.pos)) {
      put(new Npc("gatekeeper", map), map, pos.x, pos.y);
    }
    const other = new Asura("asura", map);
    expect([other.ai(), other.tile]).toEqual([undefined, null]);
  });

  test("a killed asura only leaves the map, and comes back in its next turn", () => {
    asura.ai();
    asura.hp = 0;
    asura.setStun(2);
    asura.setSalt();
    asura.ice(3);
    map.choir.killSoul(asura, player);
    expect([asura.tile, asura.dead(), player.killCount, map.choir.soulCount]).toEqual([null, false, 0, 0]);
    asura.ai();
    expect(asura.tile.getSoul()).toBe(asura);
  });

  test("the asura can't be put to sleep, only stunned", () => {
    expect([asura.strikeSleep(), asura.sleep, asura.stun, asura.ai()]).toEqual([1, 0, 2, undefined]);
  });
});
