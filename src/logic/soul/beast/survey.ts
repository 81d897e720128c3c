import { globals } from "../../../globals";
import { building_outside, map_hut } from "../../core/constants";
import { lovers } from "../../core/helpers";
import { player } from "../../run";
import type { Tile } from "../../world/tile";
import type { Beast } from "../beast";
import type { Soul } from "../soul";
import { type Choice, Option, type Stage } from "./choice";

/** Looks at the eight neighbouring squares, row by row: who is there, what lies there, and where it could step. */
export const survey: Stage = (choice) => {
  const { beast } = choice;
  if (isThing(beast)) return undefined;
  const straight = beast.orthogonalMoveOnly();
  for (let dx = -1; dx <= 1; dx++) {
    for (let dy = -1; dy <= 1; dy++) {
      if ((dx || dy) && !(straight && dx && dy)) look(choice, dx, dy);
    }
  }
  return undefined;
};

/** Furniture and the like: it sees nobody, wants nothing and goes nowhere. */
function isThing(beast: Beast): boolean {
  if (!beast.stat("brainless") || !beast.stat("inert")) return false;
  return !beast.stat("eats") && !beast.stat("eatsCategories") && !beast.stat("annoying");
}

function look(choice: Choice, dx: number, dy: number): void {
  const { beast, options } = choice;
  const { map } = beast;
  const pos = beast.pos.newOffset(dx, dy);
  const tile = map.getTile(pos);
  if (!tile || (tile.type === building_outside && !map.isOpenMap())) {
    // With something in its paws it stays, except when it helps a thief to clear out a hut.
    if (choice.gotStuff && !(map.type === map_hut && player.subtype === "thief")) return;
    options.push(new Option(beast, pos, beast.traverse(beast.tile, null, pos), undefined, undefined, true));
    return;
  }
  if (choice.staggering && beast.passable(tile, true)) {
    options.push(new Option(beast, pos));
    return;
  }

  const there = tile.getSoul();
  const soul = there && beast.canSee(there) ? there : undefined;
  let hated = false;
  if (soul) {
    if ((soul.isNpc() && !globals.global_storymode) || isObstacle(choice, soul)) return;
    hated = judge(choice, soul);
  }
  const traverse = beast.traverse(beast.tile, tile, pos);
  if (!traverse) return;
  if (soul?.stat("escortHate") && !beast.hidden && choice.baseAggression) choice.targetOverride.push(soul);
  const item = tile.getItem();
  if (item && beast.willUse(item)) choice.eats.push(tile);
  if (!soul || hated || mayEnter(choice, soul)) options.push(new Option(beast, pos, traverse, tile, soul));
}

/** Things: the small keep off those that they can't or won't hide in, the others off armour. */
function isObstacle(choice: Choice, soul: Soul): boolean {
  if (!soul.stat("inert")) return false;
  if (choice.beast.stat("size") === 1) return !choice.beast.canHideInside(soul) || choice.tame;
  return (soul.stat("armour") ?? 0) >= 3;
}

/** Sorts a neighbour into the feared and the hated. True for a hated one. */
function judge(choice: Choice, soul: Soul): boolean {
  const { beast } = choice;
  let hated = !soul.isHero() && beast.hate(soul);
  if (!hated) {
    if (beast.fear(soul)) choice.fears.push((soul.tile as Tile).pos);
    else hated = defendsAgainst(beast, soul);
  }
  choice.interestingNeighbour |= beast.interested(soul);
  if (hated) choice.hates.push(soul);
  return hated;
}

/** A companion at the hero's side strikes at whoever has hurt the hero. */
function defendsAgainst(beast: Beast, soul: Soul): boolean {
  if (!soul.hitHero || !beast.stat("tame") || beast.stat("npcStyle") || !lovers(beast, player)) return false;
  if (soul.stat("tame") || soul.stat("domesticated") || !beast.damagingAttack()) return false;
  return soul.aggression(player) || soul.naughty() || !!soul.stat("friendTarget");
}

/** Whether a square is open to the beast although a soul stands there. */
function mayEnter(choice: Choice, soul: Soul): boolean {
  const { beast } = choice;
  if (beast.stat("fearless") || beast.canHideInside(soul)) return true;
  if (beast.enemyCheck(soul)) {
    if (choice.aggressive || beast.canBump(soul) || soul.stat("pushable") || soul.stat("smashable"))
      return true;
  }
  const swaps = beast.stat("priorityMove") && beast.stat("tame") && soul.stat("tame");
  return !!swaps && !beast.stat("noHit")?.[soul.type];
}
