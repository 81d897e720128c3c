import { beforeEach, expect, test } from "vitest";
import { Pos } from "../logic/core/pos";
import { type Call, stage, standIn } from "../logic/testing/stage";
import type { Platform } from "../platform/services";
import type { GameScreen } from "../render/screen";
import { GameBoxes } from "./boxes";
import type { MyStorage } from "./storage";

const calls: Call[] = [];
const boxes = new (class extends GameBoxes {})(
  standIn<GameScreen>({}, calls),
  standIn<MyStorage>(),
  standIn<Platform>(),
);
/** Returns the arguments of each call to this method of the screen, without the positions. */
const asked = (name: string) =>
  calls.flatMap((call) => (call.name === name ? [call.args.filter((arg) => !(arg instanceof Pos))] : []));

const far = new Pos(20, -7);

/** The squares around `far`, one character for each, and the status icons of these characters. */
let land: string[] = [];
let status: Record<string, string> = {};
const map = {
  isSafe: () => false,
  getTile(pos: Pos) {
    const middle = (land.length - 1) / 2;
    const { x, y } = pos.diff(far);
    const sign = land[x + middle]?.[y + middle] ?? " ";
    if (sign === " ") return undefined;
    return {
      visible: sign !== "?",
      getSoul: () => undefined,
      getStatus: () => status[sign],
      getItem: () => undefined,
    };
  },
};

function stand(pos: Pos, steed: object | null = null) {
  stage({
    player: { pos, map: map as never, steed: steed as never, getStruggleIcon: () => undefined },
  });
}

beforeEach(() => {
  calls.length = 0;
});

test.each([
  { around: ["...", "...", "..."], fade: null, stubs: [] },
  { around: ["?..", "...", "..?"], fade: null, stubs: ["se", "nw"] },
  { around: ["...", "?..", "..."], fade: "fade_side2", stubs: [] },
  { around: ["...", "...", ". ."], fade: "fade_side3", stubs: [] },
  { around: ["...", "..?", ".?."], fade: "fade_corner4", stubs: [] },
  { around: [".?.", "?..", "..?"], fade: "fade_corner1", stubs: ["se"] },
  { around: ["...", "? ?", "..."], fade: undefined, stubs: undefined },
  { around: [".?.", "...", ".?."], fade: "fade_ii", stubs: [] },
  { around: [".?.", "?.?", "..."], fade: "fade_u4", stubs: [] },
  { around: [" ? ", "?.?", " ? "], fade: "fade_o", stubs: [] },
])("the fog's edge on the middle square of $around is drawn with $fade", ({ around, fade, stubs }) => {
  land = around;
  stand(far);
  boxes.showFadeBoxes();
  const middle = asked("setFadeBox").find(([x, y]) => !x && !y);
  expect(middle?.slice(2)).toEqual(fade === undefined ? undefined : [fade, stubs]);
});

test("an icon that has changed is hidden where it was drawn, but a countdown stays visible", () => {
  land = [".....", ".a.b.", ".....", ".....", "....."];
  status = { a: "zzz2", b: "angry" };
  stand(far, {});
  boxes.clearChangedStatusBoxes();
  boxes.setStatusBoxes();
  expect(asked("setStatusBox").filter(([, , status]) => status)).toEqual([
    [-1, -1, "zzz2", 0, undefined],
    [-1, 1, "angry", 0, undefined],
  ]);

  calls.length = 0;
  status = { a: "zzz1" };
  stand(far.newOffset(-1, 0));
  boxes.clearChangedStatusBoxes();
  // The hero has moved north and lost its steed.
  expect(asked("setStatusBox")).toEqual([
    [-1, 1, null, 0],
    [0, 0, null, 0, true],
  ]);
});
