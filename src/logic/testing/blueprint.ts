import type { HeroName } from "../../data/herosub";
import type { MapName } from "../../data/maps";
import type { QuestType } from "../../data/questData";
import type { SoulStats } from "../../data/stats";
import "../kinds";
import { origin, Pos } from "../core/pos";
import type { Draw } from "../core/random";
import { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan } from "../plan/plan";
import { Plot } from "../plot/plot";
import { Quest } from "../quest/quest";
import { setRun } from "../run";
import { type Cast, stage } from "./stage";

export interface BlueprintOptions extends Pick<Cast, "seed" | "numbers"> {
  level?: number;
  /** The hero's class. */
  subtype?: HeroName;
  stats?: SoulStats;
  options?: HabitatOptions;
  /** Fields of the fake quest that replace its default values. */
  quest?: Record<string, unknown>;
}

export interface Blueprint<P extends Plan> {
  plan: P;
  map: Habitat;
  draws: Draw[];
}

/** A fake quest with all the fields that plans read from their quests. */
class FakeQuest extends Quest {
  width = 11;
  height = 10;
  monster = "minotaur";
  override subQuest = 1;
  posTreasure: Pos | null = null;
  size = 9;
  ratCount = 5;
}

/**
 * Creates the plan of a map type for a certain level. Also returns the plan's map and all random numbers that were
 * used.
 */
export function layOut<P extends Plan>(type: MapName, order: BlueprintOptions = {}): Blueprint<P> {
  const { level = 5, subtype = "human", stats = {}, options, quest, ...chance } = order;
  const { prng } = stage({
    ...chance,
    player: {
      subtype,
      stat: ((key: keyof SoulStats) => stats[key]) as never,
      hasItem: () => undefined as never,
    },
  });
  setRun({ plot: Object.assign(new Plot(subtype), { level: () => level }) });
  // Skip the first number, because it is close to 0 for every small seed. Real games use it to create the hero.
  if (!chance.numbers) prng.nextFloat();
  const parentMap = new Habitat(new Plan());
  const client = Object.assign(new FakeQuest(type.replace("map_", "") as QuestType, parentMap), quest);
  prng.ledger = [];
  const plan = new (Plan.kinds[type] as new () => P)();
  const map = plan.init({ parentMap, parentPos: new Pos(9, 9), quest: client, ...options });
  return { plan, map, draws: prng.ledger };
}

const tiles: Record<string, string> = {
  floor: " .",
  tiles: " .",
  wall: "##",
  water: "~~",
  swamp: "~ ",
  grass: " ,",
  lit_torch: "#*",
  unlit_torch: "#o",
  window: "==",
  closed_door: "[]",
  open_door: "[ ",
  rubble: "%%",
  bookshelf: "BB",
  sign: "!!",
  bed: "bd",
  stairs_up: " <",
  stairs_up_heaven: " ^",
  stairs_down: " >",
};

/**
 * Draws a plan as text, with two characters per square: the soul, item or trap, then the terrain. The text below the
 * drawing lists everything on the squares.
 */
export function draw(plan: Plan): string {
  const notes: string[] = [];
  const rows: string[] = [];
  for (let x = plan.xMin; x <= plan.xMax; x++) {
    let row = "";
    for (let y = plan.yMin; y <= plan.yMax; y++) {
      const pos = new Pos(x, y);
      const desc = plan.getDesc(pos);
      let cell = desc ? (tiles[desc.tile ?? "grass"] ?? "??") : "  ";
      if (pos.same(origin)) cell = " @";
      if (desc) {
        const { soul, item, trap } = desc;
        const mark = soul ? soul[0].toUpperCase() : item ? "$" : trap ? "^" : "";
        if (mark) cell = mark + cell[1];
        const hidden = desc.statOverride?.hidden ? "hidden " : "";
        const things = [soul && hidden + soul, item, trap, desc.text, desc.mapType, desc.decoration];
        if (things.some(Boolean)) notes.push(`${pos}: ${things.filter(Boolean).join(" + ")}`);
      }
      row += cell;
    }
    rows.push(row);
  }
  return `${rows.join("\n")}\n${notes.join("; ")}`;
}
