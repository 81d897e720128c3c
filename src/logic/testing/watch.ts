import type { MapName } from "../../data/maps";
import { Log } from "../log/log";
import type { Habitat } from "../map/habitat";
import { setRun } from "../run";
import { Hero } from "../soul/hero";
import { ground, put } from "./fixture";
import { type Cast, stage } from "./stage";

const meadow = Array<string>(9).fill(".........");

/** Sets up a small map with a real hero in the middle, and a real log. */
export function watch({
  rows = meadow,
  type,
  plot,
}: {
  rows?: string[];
  type?: MapName;
  plot?: Cast["plot"];
} = {}): { log: Log; hero: Hero; map: Habitat } {
  stage({ plot: { successQuestCount: 0, lastQuestEndActionCount: 0, ...plot } });
  const log = new Log();
  const hero = new Hero(1);
  hero.subtype = "human";
  setRun({ log, player: hero });
  const map = ground(rows, type);
  put(hero, map, rows.length >> 1, rows[0].length >> 1);
  log.resetEvents();
  log.getHealthUpdate(true);
  return { log, hero, map };
}
