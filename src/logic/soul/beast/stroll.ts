import type { TerrainName } from "../../../data/terrain";
import { map_cave } from "../../core/constants";
import { aquaticSoul } from "../../core/habits";
import type { Result } from "../../core/result";
import { prng } from "../../run";
import { type Decision, type Option, type Stage, stay } from "./choice";

/** Moves the beast away from dangerous ground, or lets it take a random walk. Otherwise it stays where it is. */
export const wander: Stage = (choice) => {
  const { target } = choice;
  if (target) choice.keep(({ pos }) => pos.adjacent(target.pos));
  return (choice.beast.own.immobile ? undefined : walk(choice)) ?? stay(choice);
};

function walk(choice: Decision): Result | undefined {
  const urgent = mustLeave(choice);
  if (!(urgent || choice.beast.restless() || feelsLikeIt(choice)) || !choice.canStep) return undefined;
  if (urgent) choice.prefer(({ traverse }) => traverse === 2);
  pickWays(choice);
  return choice.options.length ? choice.goAnywhere("beast flail about") : undefined;
}

function mustLeave({ beast, flee, besideDeadlyGround }: Decision): boolean {
  if (besideDeadlyGround || flee || beast.overheating(beast.own.slow ? -2 : -1)) return true;
  return beast.lowOnAir() || beast.suffocating() || !beast.passable(beast.tile);
}

/** Whether the beast takes a random walk in this turn. No random number is used if the beast can't step anywhere. */
function feelsLikeIt(choice: Decision): boolean {
  if (choice.interestingNeighbour || !choice.beast.own.wander || !choice.canStep) return false;
  return prng.nextFloat("beast 5") < 0.5 && prng.nextFloat("beast 6") * choice.options.length < 2;
}

function pickWays(choice: Decision): void {
  const { beast, flee } = choice;
  if (flee) {
    choice.prefer(({ pos }) => !pos.same(flee.at));
    choice.prefer(({ pos }) => !pos.adjacent(flee.from));
  } else if (beast.overheating(-1)) avoid(choice, "desert");
  else if (beast.lowOnAir()) avoid(choice, "water");
  else pickStroll(choice);
}

/**
 * Avoids the terrain that hurts the beast. If every step leads through that terrain, a beast with a target stays where
 * it is, and any other beast moves anyway.
 */
function avoid(choice: Decision, terrain: TerrainName): void {
  const safe = ({ type }: Option) => type !== terrain;
  if (choice.target) choice.keep(safe);
  else choice.prefer(safe);
}

function pickStroll(choice: Decision): void {
  const { beast } = choice;
  if (prng.nextFloat("beast 3") > 0.25) choice.keep(({ out }) => !out);
  if (beast.map.type === map_cave && prng.nextFloat("beast 4") > 0.1) {
    choice.keep(({ trap }) => !trap);
    if (!aquaticSoul(beast.type)) choice.keep(({ type }) => type !== "water");
  }
  choice.prefer(({ inert, hideInside }) => !inert || hideInside);
  if (isShy(choice)) choice.prefer(({ soulPresent, hideInside }) => !soulPresent || hideInside);
}

/** Whether the beast avoids walking into other souls. Tiny and harmless beasts do. */
function isShy({ beast, damagingAttack }: Decision): boolean {
  if (beast.stat("fearless")) return false;
  const size = beast.own.size;
  return (size !== undefined && size <= 1) || !damagingAttack;
}
