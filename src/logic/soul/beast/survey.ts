import { globals } from "../../../globals";
import { building_outside, map_hut } from "../../core/constants";
import { lovers } from "../../core/helpers";
import { player } from "../../run";
import type { Tile } from "../../world/tile";
import type { Beast } from "../beast";
import type { Soul } from "../soul";
import { type Choice, Option, type Stage } from "./choice";
import { type Footing, footing } from "./footing";

/** Offsets of the squares around a beast, in the order in which it looks at them. */
const ring = [-1, 0, 1]
  .flatMap((dx) => [-1, 0, 1].map((dy) => ({ dx, dy })))
  .filter(({ dx, dy }) => dx || dy);
const cross = ring.filter(({ dx, dy }) => !dx || !dy);

/** Finds out who stands around the beast, and what lies there that it wants. */
export const survey: Stage = (choice) => {
  const { beast, tiles } = choice;
  const { map, pos } = beast;
  for (const { dx, dy } of beast.orthogonalMoveOnly() ? cross : ring) {
    const tile = map.getTile(pos.newOffset(dx, dy));
    tiles.push(tile);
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

/** The squares that the beast may step into, or the first few of them. What has no mind has a place, and stays there. */
export function explore(choice: Choice, most = 8): Option[] {
  const { beast, tiles } = choice;
  const options: Option[] = [];
  if (beast.stat("brainless")) return options;
  const known = footing(beast);
  const offsets = tiles.length === ring.length ? ring : cross;
  for (let i = 0; i < tiles.length && options.length < most; i++) {
    const tile = tiles[i];
    const option =
      tile && !leavesMap(beast, tile)
        ? optionAt(choice, tile, known)
        : wayOut(choice, offsets[i].dx, offsets[i].dy);
    if (option) options.push(option);
  }
  return options;
}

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
  // A step that the beast has begun to fight for is a case of its own.
  const steps = beast.struggle?.pos.same(pos) ? undefined : known;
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
  if (!soul.stat("inert")) return false;
  if (choice.beast.stat("size") === 1) return !choice.beast.canHideInside(soul) || choice.tame;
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
  if (!soul.hitHero || !beast.stat("tame") || beast.stat("npcStyle") || !lovers(beast, player)) return false;
  if (soul.stat("tame") || soul.stat("domesticated") || !choice.damagingAttack) return false;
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
  const swaps = beast.stat("priorityMove") && beast.stat("tame") && soul.stat("tame");
  return !!swaps && !beast.stat("noHit")?.[soul.type];
}
