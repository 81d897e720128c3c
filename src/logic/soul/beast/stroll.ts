import type { TerrainName } from "../../../data/terrain";
import { map_cave } from "../../core/constants";
import { aquaticSoul } from "../../core/habits";
import type { Result } from "../../core/result";
import { prng } from "../../run";
import { type Choice, type Option, type Stage, stay } from "./choice";

/** Gets away from where it can't stay, or takes a walk; else it stays put. */
export const wander: Stage = (choice) => {
  const { target } = choice;
  if (target) choice.keep(({ pos }) => pos.adjacent(target.pos));
  return (choice.beast.own.immobile ? undefined : walk(choice)) ?? stay(choice);
};

function walk(choice: Choice): Result | undefined {
  const urgent = mustLeave(choice);
  if (!(urgent || choice.beast.restless() || feelsLikeIt(choice)) || !choice.free) return undefined;
  if (urgent) choice.prefer(({ traverse }) => traverse === 2);
  pickWays(choice);
  return choice.options.length ? choice.goAnywhere("beast flail about") : undefined;
}

function mustLeave({ beast, flee, phobia }: Choice): boolean {
  if (phobia || flee || beast.overheating(beast.own.slow ? -2 : -1)) return true;
  return beast.lowOnAir() || beast.suffocating() || !beast.passable(beast.tile);
}

/** A whim, which only comes to a beast with somewhere to go. */
function feelsLikeIt(choice: Choice): boolean {
  if (choice.interestingNeighbour || !choice.beast.own.wander || !choice.free) return false;
  return prng.nextFloat("beast 5") < 0.5 && prng.nextFloat("beast 6") * choice.options.length < 2;
}

function pickWays(choice: Choice): void {
  const { beast, flee } = choice;
  if (flee) {
    choice.prefer(({ pos }) => !pos.same(flee.at));
    choice.prefer(({ pos }) => !pos.adjacent(flee.from));
  } else if (beast.overheating(-1)) avoid(choice, "desert");
  else if (beast.lowOnAir()) avoid(choice, "water");
  else pickStroll(choice);
}

/** Rather than walk on through what hurts it, it stays with its target. */
function avoid(choice: Choice, terrain: TerrainName): void {
  const safe = ({ type }: Option) => type !== terrain;
  if (choice.target) choice.keep(safe);
  else choice.prefer(safe);
}

function pickStroll(choice: Choice): void {
  const { beast } = choice;
  if (prng.nextFloat("beast 3") > 0.25) choice.keep(({ out }) => !out);
  if (beast.map.type === map_cave && prng.nextFloat("beast 4") > 0.1) {
    choice.keep(({ trap }) => !trap);
    if (!aquaticSoul(beast.type)) choice.keep(({ type }) => type !== "water");
  }
  choice.prefer(({ inert, hideInside }) => !inert || hideInside);
  if (isShy(choice)) choice.prefer(({ soulPresent, hideInside }) => !soulPresent || hideInside);
}

/** The harmless and the tiny run into nobody. */
function isShy({ beast, damagingAttack }: Choice): boolean {
  if (beast.stat("fearless")) return false;
  const size = beast.own.size;
  return (size !== undefined && size <= 1) || !damagingAttack;
}
