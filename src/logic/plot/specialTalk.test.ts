import { beforeEach, expect, test } from "vitest";
import type { SoulStats } from "../../data/stats";
import { globals } from "../../globals";
import { getSquarePosArray } from "../core/helpers";
import { Pos } from "../core/pos";
import { Habitat } from "../map/habitat";
import { Plan } from "../plan/plan";
import { plot, prng, setRun } from "../run";
import type { Hero } from "../soul/hero";
import type { Soul } from "../soul/soul";
import { type Call, stage, standIn } from "../testing/stage";
import { Plot } from "./plot";

let told: Call[];
let stats: SoulStats;
let things: string[];
let purse: string[];
let hero: Partial<Hero>;
const flags = new Set<string>();

function game(...numbers: number[]): void {
  globals.global_playmode = 3;
  flags.clear();
  stats = { hpMax: 3 };
  things = [];
  purse = [];
  const onetime = (flag: string) => !flags.has(flag) && !!flags.add(flag);
  told = stage({ numbers, log: { onetime } }).logCalls;
  hero = {
    pos: new Pos(0, 0),
    map: new Habitat(new Plan()),
    hp: 2,
    extraTurns: 0,
    steed: null,
    hallucinate: false,
    stat: (key) => stats[key],
    hasItem: (type) => (things.includes(type) ? (true as never) : undefined),
    receiveItem: (item) => purse.push(item.type) && undefined,
    loseHp: (amount) => {
      hero.hp = (hero.hp as number) - amount;
      return hero.hp <= 0;
    },
  };
  setRun({ plot: new Plot("human"), player: standIn<Hero>(hero) });
  plot.level = () => 9;
}

function stranger(own: Partial<Soul> = {}): { soul: Soul; said: Call[] } {
  const said: Call[] = [];
  const may = {
    canBrain: () => false,
    canPreach: () => false,
    canBully: () => false,
    canDrinkBlood: () => false,
  };
  const soul = standIn<Soul>({ id: 1001, type: "villager", stat: () => undefined, ...may, ...own }, said);
  return { soul, said };
}

const names = () => told.map(({ name, args }) => (name === "minorCutkey" ? args[0] : name));

beforeEach(() => game(0.3));

test("a villager kicks a joking jester only once, and never takes the jester's last heart", () => {
  stats.jester = true;
  const { soul } = stranger();
  expect(plot.characterInteract(soul)).toBe(1);
  expect(names()).toContain("jester_npc_kick");
  expect(hero.hp).toBe(1);
  expect(plot.characterInteract(soul)).toBe(0);

  plot.grabBagMemory.clear();
  expect(plot.characterInteract(stranger({ id: 1002 }).soul)).toBe(0);
  expect(hero.hp).toBe(1);
});

test("a zombie hero with cutlery eats a villager's brain without using a turn", () => {
  hero.subtype = "zombie";
  const { soul } = stranger({ canBrain: () => !plot.preached.has(1001) });
  expect(plot.characterInteract(soul)).toBe(1);
  plot.preached.clear();
  things.push("cutlery");
  expect(plot.characterInteract(soul)).toBe(2);
  expect(plot.characterInteract(soul)).toBe(0);
});

test("a hero who bullies people for coins gets more with dice, and a bullied goblin still says its usual line", () => {
  game(0.9);
  stats.bully = true;
  const bullied = { canBully: () => true };
  const { soul, said } = stranger(bullied);
  plot.characterInteract(soul, "cowMoo");
  things.push("dice");
  const goblin = stranger({ ...bullied, type: "goblin" });
  plot.characterInteract(goblin.soul, "goblin_2");
  expect(purse).toEqual(["coin1", "coin3"]);
  expect(said.at(-1)?.args[0]).toMatch(/^bully_female_[1-6]$/);
  expect(goblin.said.at(-1)?.args[0]).toBe("goblin_2");
  expect(prng.useCount).toBe(0);
});

test("cave-ins become rarer in a quest's cave, but not in an ordinary cave", () => {
  const map = hero.map as Habitat;
  let caveIns = 0;
  map.isCave = () => true;
  map.caveInNear = () => caveIns;
  map.caveIn = () => {
    caveIns += 1;
    return undefined;
  };
  const shake = () => {
    plot.triggerPostQuest(0);
    return caveIns;
  };
  map.type = "map_rats";
  expect([shake(), shake(), shake(), shake(), shake()]).toEqual([1, 1, 2, 2, 2]);
  map.type = "map_cave";
  expect([shake(), shake()]).toEqual([3, 4]);
});

test("if an attack by wolves is the only event left, the wolves appear close together", () => {
  const map = hero.map as Habitat;
  for (const pos of getSquarePosArray(new Pos(0, 0), 11)) map.setContent(pos, map.addTile(pos, "grass"));
  const pack: Pos[] = [];
  map.spawnSoul = (pos: Pos) => pack.push(pos) && undefined;
  for (const event of ["sage", "ambush", "neanderthal", "snake", "eagle", "bugs", "thief"]) {
    plot.postQuests.set(event, 1);
  }
  expect(plot.triggerPostQuest(1)).toBe(true);
  expect(plot.postQuests.get("wolf")).toBe(1);
  expect(pack).toHaveLength(3);
  for (const pos of pack) expect(pos.distanceMoves(pack[0])).toBeLessThanOrEqual(1);
  const scene = told.find(({ name }) => name === "minorCutscene")?.args[0];
  expect(scene).toMatchObject({ text: "You hear wolves howling in the distance...", thought1: "wolf" });
});

test("the god Asura appears only once, and an easy game reaches sudden death after 500 inputs", () => {
  plot.actionCount = 51;
  plot.getMaxLevel = () => 9;
  expect(plot.triggerPostQuest(5)).toBe(true);
  expect(plot.asuraActions).toBe(51);
  const { asura } = plot;
  plot.spawnAsura();
  expect(plot.asura).toBe(asura);
  expect(names().filter((name) => name === "achievement")).toHaveLength(1);

  globals.global_playmode = 1;
  plot.tapCount = 499;
  expect(plot.suddenDeath()).toBe(false);
  plot.tapCount = 500;
  expect(plot.suddenDeath()).toBe(true);
});
