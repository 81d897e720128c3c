import { afterEach, describe, expect, test } from "vitest";
import type { NpcName } from "../../data/npcs";
import type { StatOverrides } from "../../data/stats";
import { globals } from "../../globals";
import type { Plot } from "../plot/plot";
import { enter, ground, put } from "../testing/fixture";
import { stage } from "../testing/stage";
import type { Hero } from "./hero";
import { Npc } from "./npc";

let hero: Hero;
let said: (string | undefined | null)[];

function meet(
  type: NpcName,
  plot: Partial<Plot> = {},
  stats: StatOverrides = {},
  npcStats?: StatOverrides,
): Npc {
  const seen = new Set<string>();
  const onetime = (name: string) => !seen.has(name) && !!seen.add(name);
  stage({ plot, log: { onetime } });
  const map = ground(["..."]);
  hero = enter(map, stats);
  const npc = put(new Npc(type, map, { statOverride: npcStats }), map, 0, 1);
  said = [];
  npc.saySaykey = (key) => {
    said.push(key);
    return 1;
  };
  return npc;
}

test("a falsy stat in the table of NPCs is read as undefined, but a falsy override keeps its value", () => {
  const npc = meet("guanYinHome", {}, {}, { noBully: 0 });
  expect([npc.stat("gender"), npc.stat("noBrain"), npc.stat("noBully")]).toEqual([undefined, 1, 0]);
});

describe("the tax quest", () => {
  test.each<[string, NpcName, number, number, number, string, number, number]>([
    [
      "a generous innkeeper pays a tax of one coin and heals a wounded hero",
      "innkeeper",
      1,
      1,
      3,
      "inn_tax_bonus",
      1,
      2,
    ],
    [
      "a generous innkeeper pays a tax of one coin and does nothing else if the hero needs no healing",
      "innkeeper",
      1,
      4,
      3,
      "vendor_tax_take_2",
      1,
      4,
    ],
    ["a generous shopkeeper pays a tax of three coins", "shopkeeper", 1, 1, 3, "shop_tax_bonus", 3, 1],
    ["an ordinary shopkeeper pays a tax of one coin", "shopkeeper", 0, 1, 3, "vendor_tax_take_1", 1, 1],
  ])("%s", (_, type, boost, hp, hpMax, line, coins, hearts) => {
    const tax = { shopkeepers: 0 };
    const plot: Partial<Plot> = {
      getActiveQuest: () => "tax",
      grabBag: () => boost,
      quests: { tax: tax as never },
    };
    const npc = meet(type, plot, { hpMax });
    hero.hp = hp;
    expect(npc.interact()).toBe(1);
    expect([said, hero.coins, hero.hp, tax.shopkeepers, npc.tax]).toEqual([[line], coins, hearts, 1, 1]);
    expect(npc.getSaykeyOverride()).toBe(`${type}_tax`);
  });
});

describe("talking to an NPC", () => {
  test.each<[string, Partial<Plot>, StatOverrides, string | undefined]>([
    ["a shopkeeper has no special line for an ordinary hero", {}, {}, undefined],
    [
      "a shopkeeper is scared of a hero with the `feared` stat",
      { robCount: 1 },
      { feared: true, rob: true },
      "shopkeeper_scared",
    ],
    [
      "a shopkeeper suspects a thief who has already robbed a store",
      { robCount: 1 },
      { rob: true },
      "shopkeeper_suspicious",
    ],
    [
      "a shopkeeper doesn't suspect a thief who hasn't robbed a store yet",
      { robCount: 0 },
      { rob: true },
      undefined,
    ],
  ])("%s", (_, plot, stats, key) => {
    expect(meet("shopkeeper", plot, stats).getSaykeyOverride()).toBe(key);
  });

  test("a shopkeeper gives a hint about the game only in the second conversation with the hero", () => {
    const npc = meet("shopkeeper", { extraCutscenes: () => true, grabBag: () => 4 });
    expect([1, 2, 3].map(() => npc.getSaykeyOverride())).toEqual([undefined, 1, undefined]);
    expect(said).toEqual(["gamehelp_5"]);
  });

  test("the goddess teleports the hero home", () => {
    expect(meet("guanYinHome").interact()).toBe(1);
    expect(hero.teleportTarget?.map).toBe(hero.map);
    expect(hero.getDeed("guanYinHome")).toBe(1);
  });
});

describe("enemies", () => {
  afterEach(() => {
    globals.global_storymode = 0;
  });

  test.each([
    ["an NPC is never the hero's enemy outside story mode", 0],
    ["an NPC can be the hero's enemy in story mode", 1],
  ])("%s", (_, story) => {
    const npc = meet("gatekeeper");
    globals.global_storymode = story;
    expect(npc.enemyCheck(hero)).toBe(!!story);
  });
});
