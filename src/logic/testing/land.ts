import { Pos } from "../core/pos";
import { type Draw, shuffle } from "../core/random";
import { Habitat } from "../map/habitat";
import { Plan } from "../plan/plan";
import type { Soul } from "../soul/soul";
import { stage, standIn } from "./stage";

export interface Land {
  map: Habitat;
  draws: Draw[];
}

/**
 * Returns the squares of a walk around the start. The walk goes in rings that are three squares apart, so that it
 * leaves no gaps.
 */
function* walk(radius: number): Generator<Pos> {
  yield new Pos(0, 0);
  for (let ring = 3; ring <= radius; ring += 3) {
    for (let k = -ring; k < ring; k++) yield new Pos(k, -ring);
    for (let k = -ring; k < ring; k++) yield new Pos(ring, k);
    for (let k = ring; k > -ring; k--) yield new Pos(k, ring);
    for (let k = ring; k > -ring; k--) yield new Pos(-ring, k);
  }
}

/** Creates the land that a hero would see on a long walk. Also returns all random numbers that were used. */
export function wander(seed: number, level: number, radius: number): Land {
  const { prng } = stage({ seed, plot: { level: () => level } });
  prng.ledger = [];
  const map = new Habitat(new Plan());
  map.init("map_farwander");
  for (const pos of walk(radius)) {
    const soul = standIn<Soul>({ pos });
    for (const at of shuffle(map.revealPos(pos))) map.reveal(at, pos, soul);
  }
  return { map, draws: prng.ledger };
}
