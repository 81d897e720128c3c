import type { Pos } from "../../core/pos";
import type { Result } from "../../core/result";
import type { Soul } from "../../soul/soul";
import type { Habitat } from "../habitat";
import { combat } from "./combat";
import { classify, strikeFromAfar } from "./contact";
import { pickUpInert, pushInert, steal, stoneGaze, uncoverEachOther } from "./encounter";
import * as entry from "./entry";
import { friendlyContact, hideInside } from "./friendly";
import { inaccessible, keepThePeace } from "./refusal";
import { type MoveFlags, type Stage, Step } from "./step";
import { immobile, prepareHero, walk } from "./walk";

/**
 * Every stage of a step, in order; the first that answers ends it. Up to `keepThePeace` a stage may refuse
 * the step with 0, and must then have changed nothing. From there on the game's state is being written.
 */
export const stages: readonly Stage[] = [
  entry.revealDestination,
  entry.leaveMap,
  entry.readSign,
  entry.stealFromTile,
  entry.goToBed,
  entry.takeStock,
  entry.openDoor,
  entry.mineWall,
  entry.talk,
  entry.frozenFriend,
  entry.milk,
  friendlyContact,
  hideInside,
  strikeFromAfar,
  classify,
  inaccessible,
  keepThePeace,
  uncoverEachOther,
  pickUpInert,
  stoneGaze,
  steal,
  pushInert,
  combat,
  immobile,
  prepareHero,
  walk,
];

/** Decides what a step means, and carries it out. */
export function resolve(map: Habitat, attacker: Soul, posDest: Pos, flags: MoveFlags): Result {
  const step = new Step(map, attacker, posDest, flags);
  for (const stage of stages) {
    const result = stage(step);
    if (result === undefined) continue;
    if (!result) step.undo();
    return result;
  }
  return 1;
}
