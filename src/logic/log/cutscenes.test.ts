import { beforeEach, expect, test } from "vitest";
import { type AtlasEntry, atlas } from "../../assets";
import type { HeroName } from "../../data/herosub";
import type { MapName } from "../../data/maps";
import type { CutsceneOverride, CutsceneRow } from "../../data/texts/rows";
import { builtKey } from "../core/texts";
import { Soul } from "../soul/soul";
import { alter } from "../testing/fixture";
import { watch } from "../testing/watch";

const sprite = (states: AtlasEntry["states"]): AtlasEntry => ({
  imageURL: "",
  imageWidth: 24,
  imageHeight: 24,
  defaultState: "",
  states,
});
const cell = { x: 0, y: 0 };
Object.assign(atlas, {
  flag: sprite({ wind: ["a", "b", "c"], evil: cell }),
  grass: sprite({ evil: cell }),
  bone: sprite({ old: cell }),
  water: sprite({ over: cell, evil: ["e", "f"] }),
});

let watched: ReturnType<typeof watch>;
beforeEach(() => {
  watched = watch();
});

test("a cutscene that is waiting to be shown is replaced only by a more urgent one", () => {
  const { log } = watched;
  const ask = (text: string, priority?: number) => log.setCutscene({ text }, null, priority);
  log.minorCutscene({ text: "minor" });
  ask("normal");
  ask("late");
  log.minorCutkey("dark");
  log.setCutkey(builtKey("no such key"), null, 99);
  expect(log.cutscene?.text).toBe("normal");
  ask("end", 10);
  expect(log.consumeCutscene()?.text).toBe("end");
  expect(log.consumeCutscene()).toBeUndefined();
  log.minorCutscene({ text: "again" });
  expect(log.cutscene?.text).toBe("again");
});

interface Case {
  type?: MapName;
  rows?: string[];
  stats?: Parameters<typeof alter>[1];
  subtype?: HeroName;
  blind?: number;
  cut: CutsceneRow;
  override?: CutsceneOverride;
  shown: object;
}

const cases: Record<string, Case> = {
  "a cutscene outdoors can have a floor as its backdrop": {
    cut: { terrain: "floor" },
    shown: { terrain: "floor" },
  },
  "a cutscene indoors has a wall as its backdrop even if its data asks for a floor": {
    type: "map_cave",
    cut: { type: "tutorial", terrain: "floor" },
    shown: { terrain: "wall" },
  },
  "a help text indoors can have a floor as its backdrop": {
    type: "map_cave",
    cut: { type: "help", terrain: "floor" },
    shown: { terrain: "floor" },
  },
  "a cutscene shows still water as its backdrop if the hero is in water": {
    rows: ["~"],
    cut: { terrain: "local", decoration: "poster", bgChar: "water", bgState: "water" },
    shown: { terrain: "water", terrainState: "over", decoration: undefined, bgState: "over" },
  },
  "a cutscene in a game with nightmarish pictures also shows still water if the hero is in water": {
    rows: ["~"],
    stats: { evilTiles: true },
    cut: { terrain: "local" },
    shown: { terrainState: "f" },
  },
  "a cutscene in a game with nightmarish pictures uses the nightmarish version of each picture that has one":
    {
      stats: { evilTiles: true },
      cut: { terrain: "grass", bgChar: "flag", thought1: "bone", thought1State: "old" },
      shown: { terrainState: "evil", bgState: "evil", thought1State: "old" },
    },
  "a cutscene shows an animated sprite as a still picture, the second frame of the animation": {
    cut: { bgChar: "flag", bgState: "wind" },
    shown: { bgState: "b" },
  },
  "an override can replace the fields of a cutscene, but can't empty them": {
    cut: { text: "old", arrow: true, bgChar: "cow" },
    override: { text: "new", arrow: false, bgChar: "" },
    shown: { text: "new", arrow: true, bgChar: "cow" },
  },
  "if the hero is a giant, a cutscene shows speech in capital letters": {
    subtype: "giant",
    cut: { text: "Hello", speaker: "Cow" },
    shown: { text: "HELLO" },
  },
  "if the hero is a giant, a cutscene still shows text without a speaker in normal letters": {
    subtype: "giant",
    cut: { text: "Hello" },
    shown: { text: "Hello" },
  },
  "a cutscene has no backdrop if the hero is blind": {
    blind: 3,
    cut: { terrain: "grass" },
    shown: { terrain: null, terrainState: null },
  },
  "a cutscene with `seeTerrain` keeps its backdrop even if the hero is blind": {
    blind: 3,
    cut: { terrain: "grass" },
    override: { seeTerrain: true },
    shown: { terrain: "grass" },
  },
};

test.each(Object.entries(cases))(
  "%s",
  (_name, { type, rows, stats, subtype, blind, cut, override, shown }) => {
    const { log, hero } = watch({ type, rows });
    if (stats) alter(hero, stats);
    if (subtype) hero.subtype = subtype;
    if (blind) hero.blind = blind;
    expect(log.convertCutscene(cut, override)).toMatchObject(shown);
  },
);

test("a cutscene shows the hero and not the steed, even if the hero is riding", () => {
  const { log, hero, map } = watched;
  hero.steed = new Soul("horse", map);
  expect(log.convertCutscene({ fgChar: "hero", thought2: "hero" })).toMatchObject({
    fgChar: "hero",
    thought2: "hero",
  });
  hero.subtype = "witch";
  expect(log.convertCutscene({ fgChar: "hero" }).fgChar).toBe("hero_witch");
});
