import { Container, Graphics, Text } from "pixi.js";
import { type AccountTotals, accountTotals } from "../../award/medals";
import { creatures } from "../../data/creatures";
import { herosub } from "../../data/herosub";
import { stuff } from "../../data/stuff";
import { colour_white } from "../../logic/core/constants";
import type { MedalProgress } from "../screen";
import { type Account, storage } from "./account";
import { drawMeter, type TextTemplate } from "./kit";

/** By medal level. They name the pictures of medals and their titles. */
export const render_medalLevels = ["none", "bronze", "silver", "gold", "diamond"] as const;

/** What a hero's next medal costs. The first is free, and after the last there is none. */
export function nextMedalXp(hero: string, level: number): number | undefined {
  const next = render_medalLevels[level + 1];
  return next && next !== "none" ? herosub[hero].medalLevels?.[next] : undefined;
}

/** What the account has won, done and met, with what only this device knows to be met. */
export function getUserMedalData(account: Account): AccountTotals {
  const totals = accountTotals(account);
  const { itemSeen, beastSeen } = totals;
  const [item, beast] = [storage.get("tutorialItem"), storage.get("tutorialBeast")];
  if (item) itemSeen.add(item);
  if (beast) beastSeen.add(beast);
  for (const type of Object.keys(storage.getJson("cachedSeen") ?? {})) {
    if (Object.hasOwn(stuff, type)) itemSeen.add(type);
    if (Object.hasOwn(creatures, type)) beastSeen.add(type);
  }
  return totals;
}

/** Rounded half up to one decimal, which is left out when it is 0. */
export function medalPercent([held, possible]: MedalProgress): number {
  return Math.round((held * 1000) / possible) / 10;
}

/** The meter of all medals there are. */
export function drawCompletion(
  multiplier: number,
  template: TextTemplate,
  medalCount: number,
  medalTotal: number,
): Container {
  const size = { width: 180, height: 16, inset: 2 };
  const bar = drawMeter(new Graphics(), multiplier, size, [0xff6633, medalCount / medalTotal]);
  const percent = medalPercent([medalCount, medalTotal]);
  const text = `${medalCount} / ${medalTotal} medals (${percent}%)`;
  const style = { ...template, fill: colour_white };
  return new Container({ children: [bar, new Text({ text, style, x: 4 * multiplier, y: multiplier })] });
}

/** In percent of all medals. The first steps are small, so that the first games already move the castle. */
const castleProgression = [
  ...[0, 0.75, 1, 1.25, 1.5, 1.75, 2, 2.5, 3, 3.25],
  ...[3.5, 3.75, 4, 4.5, 5, 5.5, 6, 6.5, 7, 7.5],
  ...[8.25, 9, 9.75, 10.5, 11.25, 12, 13, 14, 15, 16],
  ...[18, 20, 22, 24, 26, 28, 30, 33, 36, 39],
  ...[42, 45, 49, 54, 60, 67, 75, 83, 91, 100],
];

/** The castle's stage: how many of the thresholds are passed. */
export function getCastleState(percentComplete: number): number {
  return castleProgression.findIndex((threshold) => percentComplete <= threshold);
}

/** The castle as it stands. Also a player without medals has the first stones. */
export function castleStage([held, possible]: MedalProgress): number {
  return Math.max(1, getCastleState((held * 100) / possible));
}

/** Its picture at a stage. */
export function castleEntry(stage: number): string {
  return `castle_stage_${stage}`;
}
