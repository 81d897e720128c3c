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
 * All stages of a step, in order. They decide what happens when a soul steps onto a square or against something on
 * it. The first stage that returns a result ends the step.
 *
 * Stages up to `keepThePeace` can refuse a step by returning 0, but only if they haven't changed anything. Later
 * stages change the game and can't refuse the step any more.
 */
export const stages: readonly Stage[] = [
  entry.revealDestination,
  entry.leaveMap,
  entry.readSign,
  entry.stealFromTile,
  entry.goToBed,
  entry.fillStep,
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

/** Runs the stages of a step until one of them returns a result. */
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
