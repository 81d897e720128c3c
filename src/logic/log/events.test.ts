import { describe, expect, test } from "vitest";
import {
  move_fast,
  move_gone_instant,
  move_instant,
  move_none,
  move_orbit,
  move_out_fail,
  move_screen_shake,
  move_shake,
  move_state,
} from "../core/constants";
import { Pos } from "../core/pos";
import { Item } from "../item/item";
import { Habitat } from "../map/habitat";
import { Plan } from "../plan/plan";
import { Soul } from "../soul/soul";
import { alter, put } from "../testing/fixture";
import { watch } from "../testing/watch";
import type { Log } from "./log";

/** Returns the name, speed and state of each event since the last call. */
const seen = (log: Log) => log.getEvents(true).map(({ delta }) => [delta.name, delta.speed, delta.state]);

describe("the log ignores what the hero can't see", () => {
  test.each([
    ["a step into view is logged", 7, 6, true, true],
    ["a step out of view is logged", 6, 7, true, true],
    ["a step far away is ignored", 8, 7, true, false],
    ["a step on unexplored squares is logged only by `soulMovementForce`", 6, 5, false, false],
  ])("%s", (_case, from, to, visible, told) => {
    const { log, map } = watch();
    const rat = put(new Soul("rat", map), map, from, 4);
    for (const pos of map.getAllPos()) map.getTile(pos)!.visible = visible;
    log.resetEvents();
    log.soulMovement(map, rat, new Pos(from, 4), new Pos(to, 4), move_fast);
    expect(log.getEvents(true)).toHaveLength(told ? 1 : 0);
    log.soulMovementForce(map, rat, new Pos(from, 4), new Pos(to, 4), move_fast);
    expect(log.getEvents(true)).toHaveLength(told || !visible ? 1 : 0);
  });

  test("a change on another map is ignored, even at the hero's position", () => {
    const { log, hero } = watch();
    const far = new Habitat(new Plan());
    log.movement(far, hero.pos, { name: "bone", type: "item", speed: move_instant }, true);
    expect(log.getEvents()).toEqual([]);
  });
});

test("a render event contains a position and a layer, but the hero's status only if the status has changed", () => {
  const { log, hero, map } = watch();
  const bone = new Item("bone", map);
  log.itemMovement(map, bone, null, hero.pos, move_instant, 0);
  hero.hp -= 1;
  log.effect(map, "attack", hero.pos, hero.pos, move_shake);
  const [item, effect] = log.getEvents(true);
  expect(item).toEqual({
    delta: expect.objectContaining({
      name: "bone",
      type: "item",
      newPos: hero.pos,
      playerPos: hero.pos,
      speed: move_instant,
      unique: bone.id,
      alpha: 1,
      sizeMult: 1,
      frameloop: true,
      mapId: map.id,
    }),
    healthUpdate: null,
  });
  expect(item.delta).not.toHaveProperty("oldPos");
  expect(effect.delta).toMatchObject({ type: "effects", unique: "common", frameloop: false });
  expect(effect.healthUpdate).toMatchObject({ health: hero.hp });
});

test.each([
  ["that takes half of the hero's hearts shakes the whole screen", 4, 2, move_screen_shake],
  ["that takes less than half of the hero's hearts shakes only the hero", 4, 2.5, move_shake],
  ["of unknown strength shakes only the hero", undefined, undefined, move_shake],
])("a blow %s", (_, before, after, speed) => {
  const { log, hero, map } = watch();
  log.soulMovement(map, hero, hero.pos, hero.pos, move_shake, {
    sound: "ouch",
    hpStart: before,
    hpEnd: after,
  });
  const events = log.getEvents(true);
  expect(events.at(-1)?.delta).toMatchObject({ speed, sound: "ouch" });
  expect(events.length === 1).toBe(speed === move_screen_shake);
});

describe("the hero's cloud and ripples are logged before the hero", () => {
  const east = (hero: { pos: Pos }) => [hero.pos.newOffset(0, -1), hero.pos] as const;
  const gone = (name: string) => [
    [`${name}_bottom`, move_gone_instant, undefined],
    [`${name}_top`, move_gone_instant, undefined],
  ];
  const shown = (name: string, state: string) => [
    [`${name}_bottom`, move_instant, state],
    [`${name}_top`, move_instant, state],
  ];
  const water = Array<string>(5).fill("~~~~~");

  test("a hero on foot has neither cloud nor ripples", () => {
    const { log, hero, map } = watch();
    log.soulMovement(map, hero, ...east(hero), move_fast);
    expect(seen(log)).toEqual([...gone("cloud"), ...gone("half_water"), ["hero", move_fast, "east_still"]]);
  });

  test("a hero who flies without wings stands still on a cloud", () => {
    const { log, hero, map } = watch();
    hero.receiveItem(new Item("broom", map));
    hero.takeoff = 0;
    log.resetEvents();
    log.soulMovement(map, hero, ...east(hero), move_fast);
    const last = log.getEvents().at(-1)?.delta;
    expect(last).toMatchObject({ state: "east_still", moveState: "east_still" });
    expect(seen(log).slice(0, 4)).toEqual([...shown("cloud", "east_fly"), ...gone("half_water")]);
  });

  test("a hero in water has ripples, except while stepping in from land", () => {
    const { log, hero, map } = watch({ rows: water });
    log.soulMovement(map, hero, ...east(hero), move_fast);
    expect(seen(log).slice(0, 4)).toEqual([...shown("half_water", "farwander_ripple"), ...gone("cloud")]);
    map.getTile(hero.pos.newOffset(0, -1))!.type = "grass";
    log.soulMovement(map, hero, ...east(hero), move_fast);
    expect(seen(log).slice(0, 4)).toEqual([...gone("cloud"), ...gone("half_water")]);
  });
});

test("a riding hero is shown with the steed's movement, and a struggling hero walks on the spot once per action", () => {
  const { log, hero, map } = watch();
  const to = hero.pos.newOffset(1, 0);
  hero.struggle = { pos: to, count: 1, challenge: 1 };
  const state = () => {
    log.soulMovement(map, hero, hero.pos, to, move_out_fail);
    return log.getEvents(true).at(-1)?.delta.state;
  };
  expect([state(), state()]).toEqual(["south_walk", "south_still"]);

  hero.steed = alter(new Soul("horse", map), { state: "gallop", animations: null });
  log.soulMovement(map, hero, hero.pos, to, move_fast);
  expect(log.getEvents().at(-1)?.delta).toMatchObject({ moveState: "gallop", ridden: true });
});

test("each effect appears, plays and disappears in three events with the same id", () => {
  const { log, hero, map } = watch();
  const square = hero.pos.newOffset(2, 0);
  map.getTile(square)!.visible = false;
  map.getTile(square.newOffset(-1, 0))!.visible = false;
  log.animateEvent(map, "heart", square, move_orbit, "heal");
  log.animateEvent(map, "bone", hero.pos, move_shake);
  const deltas = log.getEvents().map(({ delta }) => delta);
  expect(deltas.map(({ speed, unique }) => [speed, unique])).toEqual([
    [move_instant, 1],
    [move_orbit, 1],
    [move_gone_instant, 1],
    [move_instant, 2],
    [move_shake, 2],
    [move_gone_instant, 2],
  ]);
  expect(deltas[0]).toMatchObject({ newPos: hero.pos.newOffset(1, 0), sizeMult: 0.75 });
});

test("`noop` redraws a soul only if it has no walking animation", () => {
  const { log, hero, map } = watch();
  const rat = put(new Soul("rat", map), map, 4, 5);
  log.resetEvents();
  log.noop(hero);
  log.noop(alter(put(new Soul("rat", map), map, 4, 6), { npcStates: 1 }));
  expect(log.getEvents()).toEqual([]);
  log.noop(rat);
  log.noop();
  expect(log.getEvents().map(({ delta }) => [delta.speed, delta.unique])).toEqual([
    [move_state, rat.id],
    [move_none, "common"],
  ]);
});

test("a silent log creates nothing for display, but still updates its flags and counters", () => {
  const { log, hero, map } = watch();
  log.silent = true;
  log.soulMovementForce(map, hero, hero.pos, hero.pos, move_fast);
  log.animateEvent(map, "heart", hero.pos, move_orbit);
  log.soulFacePos(hero, hero.pos);
  log.noop();
  log.setCutscene({ text: "Hello" });
  log.cacheMiniTutorialSpeech("rat", { text: "Squeak" });
  log.cacheMiniTutorial("clobber");
  log.tutorialCutscene(hero, "drown");
  expect([log.events, log.cutscene, log.speechMini, log.miniCache, log.tutorialCutsceneCache]).toEqual([
    [],
    null,
    null,
    null,
    null,
  ]);
  log.analyticInc("eat");
  expect([log.onetime("x"), log.onetime("x"), log.analytics.eat]).toEqual([true, false, 1]);
});
