import { expect, test } from "vitest";
import * as move from "../logic/core/constants";
import { Pos } from "../logic/core/pos";
import type { RenderDelta } from "../logic/log/events";
import { fakeBoard } from "./testing/board";
import { generateTweens } from "./tweens";

const at = new Pos(3, 4);

const event = (speed: number, more: Partial<RenderDelta> = {}) => ({
  delta: {
    speed,
    name: "cat",
    type: "soul",
    oldPos: at,
    newPos: at,
    playerPos: at,
    unique: 12,
    mapId: 5,
    ...more,
  },
});

test("each kind of movement has a fixed duration and number of steps, for example 0.3 seconds and three steps for move_shake", () => {
  const cases: [kind: keyof typeof move.consoleHelpers, tweens: number, seconds: number][] = [
    ["move_none", 1, 0],
    ["move_none_slow", 1, 0.9],
    ["move_slow", 1, 0.25],
    ["move_out_attack", 1, 0.1],
    ["move_shake", 3, 0.3],
    ["move_shake_short", 2, 0.3],
    ["move_singledip", 2, 0.44],
    ["move_doubledip_slow", 4, 2.6],
    ["move_screen_shake", 4, 0.5],
    ["move_screen_shake_long", 16, 3.2],
    ["move_spell_45", 1, 4],
    ["move_inventory_6", 1, 0.35],
  ];
  for (const [kind, count, seconds] of cases) {
    const tweens = generateTweens(
      [event(Number(move.consoleHelpers[kind]), { sound: "miss" })],
      fakeBoard().board,
    );
    expect([kind, tweens.length]).toEqual([kind, count]);
    expect(tweens.at(-1)?.endTime).toBeCloseTo(seconds, 9);
    expect(tweens.filter(({ sound }) => sound)).toHaveLength(1);
  }
  expect(generateTweens([event(move.move_slow)], fakeBoard().board, true)[0].duration).toBe(0.3125);
});

test("the movements of an animation follow one another, and a walking creature's id contains its new position before the animation begins", () => {
  const { board } = fakeBoard();
  const there = new Pos(3, 5);
  const [walk, pause, back] = generateTweens(
    [
      event(move.move_slow, { newPos: there }),
      { delta: { speed: move.move_none_slow, playerPos: at, unique: "common" } },
      event(move.move_fast, { oldPos: there }),
    ],
    board,
  );
  expect([walk.startTime, pause.startTime, back.startTime]).toEqual([0, 0.25, 1.15]);
  expect([pause.view, back.view]).toEqual([undefined, walk.view]);
  expect([...board.views.keys()]).toEqual(["soul_5_3_4_cat_12"]);
  expect([walk.oldProps.y, walk.newProps.y, walk.newProps.x]).toEqual([256, 320, 192]);
});

test("a creature keeps its opacity from one movement to the next, and a new animation starts with the opacity on the screen", () => {
  const { board } = fakeBoard();
  const hide = () => generateTweens([event(move.move_state, { alpha: 0.7 }), event(move.move_shake)], board);
  expect(hide()[1].oldProps.alpha).toBe(0.7);
  const view = board.views.get("soul_5_3_4_cat_12");
  if (view) view.sprite.alpha = 0.2;
  expect(hide()[0].oldProps.alpha).toBe(0.2);
});

test("a creature that has become invisible stays invisible when it is shaken", () => {
  const { board } = fakeBoard();
  generateTweens([event(move.move_state, { alpha: 1 })], board);
  const hidden = { alpha: 0 };
  const film = generateTweens([event(move.move_state, hidden), event(move.move_shake, hidden)], board);
  expect(film.at(-1)?.newProps.alpha).toBe(0);
});

test("an item that is picked up flies to the same place above its inventory slot, whatever its size", () => {
  for (const [name, type] of [
    ["coin1", "item"],
    ["chest", "big_item"],
  ]) {
    const { board } = fakeBoard();
    const [flight] = generateTweens([event(move.move_inventory_3, { name, type })], board);
    if (!flight.view) throw new Error("no view");
    board.placeView(flight.view, flight.newProps.x, flight.newProps.y);
    expect([flight.view.sprite.x, flight.view.sprite.y]).toEqual([4 * 64 + 46 * 3 - 160, 3 * 64 + 192]);
  }
});

test("a shake of the screen ends where it began", () => {
  const shake = generateTweens([event(move.move_screen_shake)], fakeBoard().board);
  expect(shake.map(({ newProps }) => newProps.x)).toEqual([12, -12, 12, 0]);
  const long = generateTweens([event(move.move_screen_shake_long)], fakeBoard().board);
  expect(long.at(-1)?.newProps.x).toBe(0);
});
