import { globals } from "../../../globals";
import { building_outside, map_hut } from "../../core/constants";
import { lovers } from "../../core/helpers";
import { player } from "../../run";
import type { Tile } from "../../world/tile";
import type { Beast } from "../beast";
import type { Soul } from "../soul";
import { type Choice, type Explore, Option, type Stage } from "./choice";
import { type Footing, footing } from "./footing";

/** The ways that a beast may look, in order, each with its place among the nine squares on and around the beast. */
const ring = [-1, 0, 1]
  .flatMap((dx) => [-1, 0, 1].map((dy) => ({ dx, dy, at: 3 * dx + dy + 4 })))
  .filter(({ dx, dy }) => dx || dy);
const cross = ring.filter(({ dx, dy }) => !dx || !dy);

/** Finds out who stands around the beast, and what lies there that it wants. */
export const survey: Stage = (choice) => {
  const { beast } = choice;
  choice.tiles = beast.map.around(beast.pos);
  for (const { at } of beast.orthogonalMoveOnly() ? cross : ring) {
    const tile = choice.tiles[at];
    if (tile && (tile.getItem() || tile.getSoul())) inspect(choice, tile);
  }
  return undefined;
};

function inspect(choice: Choice, tile: Tile): void {
  const { beast } = choice;
  if (leavesMap(beast, tile) || mayStagger(choice, tile)) return;
  const soul = visible(beast, tile);
  if (soul) {
    if (isShunned(choice, soul)) return;
    if (judge(choice, soul)) choice.hates.push(soul);
  }
  const rival = !!soul?.stat("escortHate") && !beast.hidden && choice.baseAggression;
  const item = tile.getItem();
  const food = !!item && beast.willUse(item);
  if (!(rival || food) || !beast.traverse(beast.tile, tile, tile.pos)) return;
  if (rival) choice.targetOverride.push(soul as Soul);
  if (food) choice.eats.push(tile);
}

/** What has no mind has a place, and stays there. */
export const explore: Explore = (choice, most = 8, wanted) => {
  const { beast, tiles } = choice;
  const options: Option[] = [];
  if (beast.own.brainless) return options;
  const known = footing(beast);
  for (const { dx, dy, at } of beast.orthogonalMoveOnly() ? cross : ring) {
    if (options.length === most) break;
    if (wanted && !wanted(dx, dy)) continue;
    const tile = tiles[at];
    const option = tile && !leavesMap(beast, tile) ? optionAt(choice, tile, known) : wayOut(choice, dx, dy);
    if (option) options.push(option);
  }
  return options;
};

/** A step off the map. With something in its paws a beast stays, except when it helps a thief to clear out a hut. */
function wayOut({ beast, gotStuff }: Choice, dx: number, dy: number): Option | undefined {
  if (gotStuff && !(beast.map.type === map_hut && player.subtype === "thief")) return undefined;
  const pos = beast.pos.newOffset(dx, dy);
  return new Option(beast, pos, beast.traverse(beast.tile, null, pos), undefined, undefined, true);
}

function optionAt(choice: Choice, tile: Tile, known?: Footing): Option | undefined {
  const { beast } = choice;
  const { pos, type } = tile;
  if (mayStagger(choice, tile)) return new Option(beast, pos);
  const soul = visible(beast, tile);
  if (soul && isShunned(choice, soul)) return undefined;
  // A step that the beast has begun to fight for is a case of its own, and so is a square with its own values.
  const steps = tile.statOverride || beast.struggle?.pos.same(pos) ? undefined : known;
  let traverse = steps?.get(type);
  if (traverse === undefined) {
    traverse = beast.traverse(beast.tile, tile, pos);
    steps?.set(type, traverse);
  }
  if (!traverse || (soul && !mayEnter(choice, soul))) return undefined;
  return new Option(beast, pos, traverse, tile, soul);
}

function leavesMap(beast: Beast, tile: Tile): boolean {
  return tile.type === building_outside && !beast.map.isOpenMap();
}

/** A staggering beast doesn't look where it goes, as long as it can go there. */
function mayStagger(choice: Choice, tile: Tile): boolean {
  return choice.staggering && choice.beast.passable(tile, true);
}

function visible(beast: Beast, tile: Tile): Soul | undefined {
  const soul = tile.getSoul();
  return soul && beast.canSee(soul) ? soul : undefined;
}

/** People it goes around. As for things, the small shun what they can't or won't hide in, the others armour. */
function isShunned(choice: Choice, soul: Soul): boolean {
  if (soul.isNpc() && !globals.global_storymode) return true;
  if (!soul.own.inert) return false;
  if (choice.beast.own.size === 1) return !choice.beast.canHideInside(soul) || choice.tame;
  return (soul.stat("armour") ?? 0) >= 3;
}

/** Whether the beast will strike at a neighbour. Notes those it fears, and whether any interests it. */
function judge(choice: Choice, soul: Soul): boolean {
  const { beast } = choice;
  choice.interestingNeighbour |= beast.interested(soul);
  if (!soul.isHero() && beast.hate(soul)) return true;
  if (!beast.fear(soul)) return defendsAgainst(choice, soul);
  choice.fears.push(soul.pos);
  return false;
}

/** A companion at the hero's side strikes at whoever has hurt the hero. */
function defendsAgainst(choice: Choice, soul: Soul): boolean {
  const { beast } = choice;
  if (!soul.hitHero || !beast.own.tame || beast.stat("npcStyle") || !lovers(beast, player)) return false;
  if (soul.own.tame || soul.own.domesticated || !choice.damagingAttack) return false;
  return soul.aggression(player) || soul.naughty() || !!soul.stat("friendTarget");
}

/** Whether a square is open to the beast although a soul stands there. */
function mayEnter(choice: Choice, soul: Soul): boolean {
  const { beast } = choice;
  if (choice.hates.includes(soul) || beast.stat("fearless") || beast.canHideInside(soul)) return true;
  if (beast.enemyCheck(soul)) {
    if (choice.aggressive || beast.canBump(soul) || soul.stat("pushable") || soul.stat("smashable"))
      return true;
  }
  const swaps = beast.stat("priorityMove") && beast.own.tame && soul.own.tame;
  return !!swaps && !beast.stat("noHit")?.[soul.type];
}
