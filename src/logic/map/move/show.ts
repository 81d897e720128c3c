import {
  move_in_attack,
  move_in_fail,
  move_instant,
  move_out_attack,
  move_out_fail,
} from "../../core/constants";
import { aAnDo, ucfirst } from "../../core/words";
import { log } from "../../run";
import type { Soul } from "../../soul/soul";
import type { Step } from "./step";

/** Shows a soul where it stands. */
export function appear(soul: Soul): void {
  log.soulMovement(soul.map, soul, soul.pos, soul.pos, move_instant);
}

/** Reveals a hidden soul. If it is the hero, or if the player sees it only now, shows it and returns true. */
export function uncover(soul: Soul, by?: Soul): boolean {
  const seen = soul.unhide(by);
  if (seen) appear(soul);
  return seen;
}

/** Reveals the attacker if it sees a soul next to it that is watching. */
export function uncoverWhenWatched({ map, attacker }: Step): void {
  for (const near of map.getAdjacentSouls(attacker.pos)) {
    if (near.watches(attacker) && attacker.canSee(near) && uncover(attacker)) return;
  }
}

/** Shows the attacker moving towards the destination and bouncing back. */
export function bounce({ map, attacker, pos, posDest }: Step, sound?: string): void {
  const half = pos.animHalfPos(posDest);
  log.soulMovement(map, attacker, pos, half, move_in_fail);
  log.soulMovement(map, attacker, pos, half, move_out_fail, { sound });
}

/** Shows the attacker striking towards the destination. */
export function lunge({ map, attacker, pos, posDest }: Step): void {
  const reach = pos.animHalfPos(posDest, 2 / 3);
  log.soulMovement(map, attacker, pos, reach, move_in_attack);
  log.soulMovement(map, attacker, pos, reach, move_out_attack);
}

export function face({ attacker, posDest }: Step): void {
  log.soulFacePos(attacker, posDest);
}

/** Returns the soul's name with an article, such as "A bear" or "An elephant". Some death messages begin with it. */
export function nameWithArticle(soul: Soul): string {
  return ucfirst(aAnDo(soul.getName()));
}
