import { beforeEach, expect, test } from "vitest";
import type { SoulStats } from "../../data/stats";
import { globals } from "../../globals";
import { origin, Pos } from "../core/pos";
import type { Result } from "../core/result";
import type { Habitat } from "../map/habitat";
import { Plot } from "../plot/plot";
import { plot, prng, setRun } from "../run";
import type { Npc } from "../soul/npc";
import { ground } from "../testing/fixture";
import { type Call, stage, standIn } from "../testing/stage";
import { Quest } from "./quest";
import { Underworld } from "./underworld";

const map = standIn<Habitat>({ choir: standIn() });
let stats: SoulStats;
let told: Call[];
let interaction: Result;
let level: number;

beforeEach(() => {
  stats = {};
  interaction = 0;
  level = 4;
  globals.global_playmode = 3;
  told = stage({ player: { quests: 0, stat: (key) => stats[key], startXp: 0, extraTurns: 0 } }).logCalls;
  setRun({ plot: new Plot("human") });
  plot.level = () => level;
  plot.characterInteract = () => interaction;
  plot.time = () => 0;
});

/** Creates a person who belongs to a quest, and a list of everything that this person says. */
function person(quest: string, questNumber?: number): { npc: Npc; said: unknown[][] } {
  const said: unknown[][] = [];
  const saySaykey = (...words: unknown[]) => said.push(words) && undefined;
  const stat = (key: string) => (key === "questNumber" ? questNumber : undefined);
  return { npc: { quest, map, saySaykey, stat } as unknown as Npc, said };
}

function draws(act: () => unknown): number {
  const before = prng.useCount;
  act();
  return prng.useCount - before;
}

test("people of one quest have different names until all names are used", () => {
  const quest = new Quest("farm", map);
  const names: string[] = [];
  for (let i = 0; i < 30; i++) expect(draws(() => names.push(quest.npcPlan(true).name as string))).toBe(3);
  const girls = names.filter((name) => Quest.femaleNames.includes(name));
  expect(new Set(girls).size).toBe(Math.min(girls.length, 19));
});

test("for a hero with `evilTiles`, spooky figures replace people who stand still, and each kind is equally frequent", () => {
  stats.evilTiles = true;
  const quest = new Quest("farm", map);
  expect(draws(() => quest.npcPlan())).toBe(3);
  const spooks = new Quest("farm", map);
  const images: unknown[] = [];
  const meet = () => images.push(spooks.npcPlan(true).image);
  expect(draws(meet)).toBe(49);
  for (let i = 1; i < 24; i++) expect(draws(meet)).toBe(1);
  for (const kind of Object.keys(Quest.spooks))
    expect(images.filter((image) => image === kind)).toHaveLength(4);
  expect(draws(meet)).toBe(49);
});

test("a quest's people say something else after the quest has ended", () => {
  const quest = new Quest("desert", map);
  quest.subQuest = 2;
  const { npc, said } = person("desert", 3);
  expect(quest.npcHit(map, null as never, npc)).toBe(1);
  quest.questEnd(true);
  quest.questEnd(false);
  quest.npcHit(map, null as never, npc);
  expect(said.flat()).toEqual(["desert_2_before_3", "desert_2_after_3"]);
  expect(plot.successQuestCount).toBe(1);

  interaction = 2;
  expect(quest.npcHit(map, null as never, npc)).toBe(2);
  expect(quest.npcHit(map, null as never, person("farm").npc)).toBeUndefined();
  expect(said).toHaveLength(2);
});

test("placing a chest uses one random number, or none if there is no free square", () => {
  class Errand extends Quest {
    lay = (pos: Pos, or?: Pos) =>
      this.layChest(this.map, pos, { or, stats: { boost: 1 } })?.item?.stat("boost");
  }
  const errand = new Errand("farm", ground(["^^.", "^^~", "~~~"]));
  expect(draws(() => expect(errand.lay(origin)).toBeUndefined())).toBe(0);
  expect(draws(() => expect(errand.lay(origin, new Pos(0, 1))).toBe(1))).toBe(1);
});

test("the gatekeeper lets the hero pass after enough won quests, and every talk with her takes a turn", () => {
  const gate = new Underworld("underworld", map);
  const { npc, said } = person("underworld");
  const talk = (mode: number, at: number, won: number) => {
    globals.global_playmode = mode;
    level = at;
    plot.successQuestCount = won;
    expect(gate.npcHit(map, null as never, npc)).toBe(1);
  };
  interaction = 2;
  talk(3, 4, 0);
  expect(said).toEqual([]);
  interaction = 0;
  talk(3, 4, 2);
  talk(3, 1, 0);
  talk(1, 2, 0);
  expect(said).toEqual([
    ["gatekeeper_incomplete", { text: "Thou shalt not yet pass. Complete 1 more quest." }],
    ["gatekeeper_levelone"],
    ["gatekeeper_onequest"],
  ]);
  talk(3, 4, 3);
  expect(gate.complete).toBe(1);
  expect(plot.successQuestCount).toBe(4);
  expect(told.some(({ name }) => name === "achievement")).toBe(false);
});
