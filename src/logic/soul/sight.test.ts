import { beforeEach, describe, expect, test } from "vitest";
import type { SoulName } from "../../data/npcs";
import type { StatOverrides } from "../../data/stats";
import type { ItemName } from "../../data/stuff";
import type { Habitat } from "../map/habitat";
import { give, ground, put } from "../testing/fixture";
import { stage } from "../testing/stage";
import { Soul } from "./soul";

let map: Habitat;
let time = 0;

beforeEach(() => {
  stage({ plot: { time: () => time } });
  map = ground(["c.d~.", "....."]);
});

function stand(type: SoulName, y: number, stats: StatOverrides = {}): Soul {
  return put(new Soul(type, map, { statOverride: { human: 1, ...stats } }), map, 0, y);
}

describe("hiding", () => {
  test.each<[string, SoulName, number, StatOverrides, ItemName[], boolean]>([
    ["a soul is hidden in a cornfield", "wolf", 0, {}, [], true],
    ["a huge soul isn't hidden in a cornfield", "wolf", 0, { size: 3 }, [], false],
    ["a flier isn't hidden above a cornfield", "bird", 0, {}, [], false],
    ["a soul isn't hidden on grass", "wolf", 1, {}, [], false],
    ["a ghillie suit hides a soul on grass", "wolf", 1, {}, ["ghillie"], true],
    ["a robe hides a soul in the desert", "wolf", 2, {}, ["robe"], true],
    ["a land creature isn't hidden in water", "wolf", 3, {}, [], false],
    ["a water creature is hidden in water", "wolf", 3, { aquatic: 1 }, [], true],
    ["scuba gear hides a soul in water", "wolf", 3, {}, ["scuba"], true],
    ["a soul with the `hidden` stat is hidden anywhere", "wolf", 1, { hidden: 1 }, [], true],
  ])("%s", (_, type, y, stats, items, hidden) => {
    const soul = stand(type, y, stats);
    give(soul, ...items);
    expect(soul.getHidden()).toBe(hidden);
    soul.unhide();
    expect(soul.getHidden()).toBe(false);
  });

  test.each<[string, StatOverrides, StatOverrides, (soul: Soul) => void, boolean]>([
    ["a hidden soul can't be seen", {}, { hidden: 1 }, () => {}, false],
    ["an observant soul sees hidden ones", { observant: 1 }, { hidden: 1 }, () => {}, true],
    [
      "an observant soul can't see through smoke",
      { observant: 1 },
      {},
      (soul) => (soul.smoke = "water"),
      false,
    ],
    [
      "a soul with water vision sees a water creature under water",
      { waterVision: 1 },
      { aquatic: 1 },
      () => {},
      true,
    ],
    [
      "a soul with water vision can't see a diver with scuba gear",
      { waterVision: 1 },
      { aquatic: 1 },
      (soul) => give(soul, "scuba"),
      false,
    ],
  ])("%s", (_, watcher, watched, prepare, seen) => {
    const soul = stand("wolf", 3, watched);
    prepare(soul);
    const eye = stand("wolf", 3, watcher);
    expect(eye.canSee(soul)).toBe(seen);
  });

  test("a soul can't hide again while another soul watches it", () => {
    const soul = stand("wolf", 0);
    soul.unhide();
    const watcher = stand("wolf", 1);
    expect(soul.rehide(soul.pos, soul.pos)).toBeUndefined();
    expect(soul.getHidden()).toBe(false);
    put(watcher, map, 0, 3);
    expect(soul.rehide(soul.pos, soul.pos)).toBe(true);
    expect(soul.getHidden()).toBe(true);
  });
});

test("a soul can't leave a hiding place in the turn in which it went in", () => {
  const tree = stand("wolf", 1, { hidingPlace: "flight" });
  const bird = new Soul("bird", map);
  expect([bird.canHideInside(tree), stand("rat", 2).canHideInside(tree)]).toEqual([true, false]);
  time = 7;
  tree.fillHidingPlace(bird);
  expect(new Soul("bird", map).canHideInside(tree)).toBe(false);
  expect(tree.emptyHidingPlace()).toBeUndefined();
  time = 8;
  expect(tree.emptyHidingPlace()).toBe(bird);
  expect(tree.hidingInside).toBeNull();
});

describe("speech", () => {
  test("if the first friendly soul of the game can't speak, the greeting for a first meeting is never said", () => {
    const flags = new Set<string>();
    const spoken: string[] = [];
    stage({
      log: {
        onetime: (name: string) => !flags.has(name) && !!flags.add(name),
        cacheMiniTutorialSpeech: (name) => void spoken.push(name as string),
      },
      plot: { characterInteract: () => 0 },
    });
    const mute = stand("wolf", 1);
    const parrot = stand("wolf", 4, {
      tameSaykeysFirst: ["parrot_first"],
      tameSaykeysNext: ["parrot_next1"],
    });
    const said: (string | null | undefined)[] = [];
    parrot.saySaykey = (key) => {
      said.push(key);
      return 1;
    };
    expect([mute.sayTrigger(), parrot.sayTrigger(), parrot.sayTrigger()]).toEqual([undefined, 1, undefined]);
    expect(said).toEqual(["parrot_next1"]);
  });
});
