import type { TerrainName } from "../../data/terrain";
import { globals } from "../../globals";
import { move_state } from "../core/constants";
import { aquaticSoul } from "../core/habits";
import type { Pos } from "../core/pos";
import { sayKeyToCut } from "../core/texts";
import { pointerAt } from "../log/hints";
import { log, player } from "../run";
import type { Tile } from "../world/tile";
import type { Soul } from "./soul";
import { SoulStatus } from "./status";

/** Which steps a soul can take, and whether it flies, swims or sinks. */
export abstract class SoulTerrain extends SoulStatus {
  abstract unhide(): boolean;
  abstract rehide(oldPos: Pos, newPos: Pos): true | undefined;

  /** Whether the soul is at home on the terrain. Such a soul enters and leaves the terrain without a struggle. */
  hasAffinity(terrain: TerrainName | undefined): boolean {
    const traverse = this.own.traverse;
    return !!traverse && !!(traverse.fullAffinity || (terrain && traverse.affinity?.[terrain]));
  }

  passable(this: Soul, tile: Tile, notDeadly?: boolean): boolean {
    if (tile.impassable(this)) return false;
    if (this.flying(true)) return true;
    const { type } = tile;
    if ((type === "mountain" || type === "hill") && this.stat("climb", true)) return true;
    if (aquaticSoul(this.type, true) && tile.own.special) return false;
    const traverse = this.own.traverse;
    if (notDeadly && traverse?.death?.[type]) return false;
    return !traverse?.impassable?.[type];
  }

  deadly(terrain: TerrainName): boolean {
    return !this.flying() && !!this.own.traverse?.death?.[terrain];
  }

  mounted(): boolean {
    if (this.flying()) return false;
    return !!this.steed || (!!this.stat("naturalMount") && !this.getItem("armour"));
  }

  elevated(): boolean {
    return this.mounted() || this.flying() || !!this.stat("float", true) || this.subtype === "giant";
  }

  peekUnderwater(): boolean {
    return this.tile.type === "water" && !this.flying();
  }

  submersed(): boolean {
    return this.submersedInternal(this.tile);
  }

  /** Whether the soul would be under water on the tile. On an open map, souls that can swim stay at the surface. */
  submersedInternal(tile: Tile | null | undefined): boolean {
    if (!this.dampInternal(tile)) return false;
    return !this.map.isOpenMap() || !!this.stat("noSwim", true) || this.incapacitated();
  }

  damp(): boolean {
    return this.dampInternal(this.tile);
  }

  dampInternal(tile: Tile | null | undefined): boolean {
    return tile?.type === "water" && (!this.elevated() || !!this.own.aquatic);
  }

  needsAir(): boolean {
    return this.drowning() || this.suffocating();
  }

  /** Whether the soul is under water and can't breathe. A soul that is climbing out of the water doesn't drown. */
  drowning(): boolean {
    if (this.tile?.type !== "water" || !this.breather() || !this.submersed()) return false;
    const struggle = this.steed?.struggle ?? this.struggle;
    return !struggle || this.map.getTile(struggle.pos)?.type === "water";
  }

  breather(): boolean {
    return !(
      this.own.aquatic ||
      aquaticSoul(this.type) ||
      this.stat("undead") ||
      this.own.brainless ||
      this.stat("breathing", true)
    );
  }

  suffocating(): boolean {
    return this.tile.type !== "water" && !!(this.own.aquatic || aquaticSoul(this.type, true));
  }

  /** Whether the soul is too wide to step diagonally past a wall. */
  orthogonalMoveOnly(): boolean {
    return !this.map.isOpenMap() && !!(this.own.wide || this.holdsStat("wide")) && !this.map.isSafe();
  }

  orthogonalMoveBlocked(this: Soul, posDest: Pos): 1 | undefined {
    if (this.pos.adjacent(posDest, true) || !this.orthogonalMoveOnly()) return undefined;
    const blocked = this.pos.sidePos(posDest).some((pos) => this.map.getTile(pos)?.impassable(this));
    return blocked ? 1 : undefined;
  }

  /**
   * Returns 0 if the step is impossible, 1 if it needs more tries, and 2 if it succeeds now. With `commit`, the call
   * counts as one of the tries. Without `commit`, the call changes nothing.
   */
  traverse(
    this: Soul,
    oldTile: Tile,
    newTile: Tile | null | undefined,
    posDest: Pos,
    commit?: boolean,
  ): 0 | 1 | 2 {
    if (newTile?.impassable(this)) return 0;
    if (this.flying() && oldTile.trap?.type !== "web") return 2;
    if (this.map.isPurchaseTile(posDest)) return 2;
    if (newTile && !this.passable(newTile, true)) return 0;
    if (this.orthogonalMoveBlocked(posDest)) return 0;
    const challenge = challengeOf(this, oldTile, newTile);
    if (commit) this.interrupt();
    if (!challenge) return 2;
    const { struggle } = this;
    const started = struggle?.pos.same(posDest);
    if (struggle && started && struggle.count >= challenge) return 2;
    if (!commit) return 1;
    if (struggle && started) {
      struggle.count = Math.min(struggle.count + 1, 2);
    } else {
      if (this.isHero()) explainStruggle(this, posDest);
      this.struggle = { pos: posDest, count: 1, challenge };
    }
    return 1;
  }

  /** Whether the soul is flying now, or with `generally`, whether it is able to fly at all. */
  flying(generally?: boolean, ignoreMap?: boolean): boolean {
    if (!generally && (this.landed || this.tile?.trap?.type === "web" || this.incapacitated())) return false;
    if (this.own.flight || this.steed?.flying()) return true;
    return !!((ignoreMap || this.map?.isOpenMap()) && this.hasItemStat("flight"));
  }

  land(this: Soul): void {
    if (!this.tile) return;
    const flew = this.flying();
    this.landed = 1;
    if (this.steed) this.steed.landed = 1;
    if (!flew) return;
    const shown = this.same(player.steed) ? player : this;
    log.soulMovement(this.map, shown, this.pos, this.pos, move_state, { alpha: 1 });
    this.rehide(this.pos, this.pos);
    this.wetCheck();
  }

  flyup(): void {
    const flew = this.flying();
    if (this.landed) this.takeoff = 1;
    this.landed = 0;
    if (!flew && this.flying()) this.unhide();
  }

  checkTakeOff(): boolean {
    return !!(this.steed ?? this).takeoff;
  }

  armoured(): boolean {
    return !!this.getItem("armour") || !!this.stat("nakedArmour");
  }

  isSlow(): boolean {
    const walker = this.steed ?? this;
    if (walker.own.slow || walker.holdsStat("slow")) return true;
    return walker.tile?.type !== "water" && !!(walker.own.slowLand || walker.holdsStat("slowLand"));
  }
}

/**
 * Returns the number of tries that fail before the step succeeds, at most 2. Keep the order of the calculations,
 * because it affects the result.
 */
function challengeOf(soul: Soul, oldTile: Tile, newTile: Tile | null | undefined): number {
  const from = oldTile.type;
  const to = newTile?.type;
  const size = soul.own.size ?? 2;
  const climbs = !!soul.own.climb || soul.holdsStat("climb");
  let challenge = 0;

  if (newTile && to && !soul.hasAffinity(to)) challenge += newTile.own.hardToEnter || 0;
  if (!soul.hasAffinity(from)) {
    const hardToExit = oldTile.own.hardToExit;
    if (hardToExit) challenge += hardToExit;
    else if (newTile && to !== from && !(from === "water" && soul.hasItem("towel", true))) {
      challenge += oldTile.own.hardToChange || 0;
    }
  }
  if (climbs && (to === "hill" || to === "mountain")) challenge = Math.max(challenge - 1, 0);

  const trap = oldTile.trap?.type;
  if (trap && !soul.immune("trap", trap)) {
    if (trap === "web") challenge += 3 - size;
    else if (pits.has(trap) && size < 3 && !climbs) challenge++;
  }

  if (from === "water" && to === "water") {
    if (soul.stat("waterStruggle", true) && !soul.stat("noWaterStruggle", true) && !soul.own.aquatic) {
      challenge++;
    }
  } else if (from !== "water" && to !== "water") {
    if (soul.own.landStruggle || soul.holdsStat("landStruggle")) challenge++;
    if (soul.subtype === "pirate" && (challenge > 0 || !soul.hasItem("pegleg"))) challenge++;
  }
  if (challenge > 0 && soul.stat("addStruggle", true)) challenge++;
  return Math.min(challenge, 2);
}

const pits = new Set(["hole", "spike_pit", "spike_pit_poison"]);

/** Shows the player a hint about steps that take several tries. */
function explainStruggle(hero: Soul, posDest: Pos): void {
  if (hero.struggle) {
    log.cacheMiniTutorial("struggleChange", posDest);
  } else if (globals.global_storymode && log.onetime("story_struggle")) {
    const cut = sayKeyToCut("story_struggle", "quest");
    if (hero.tile.type === "water") cut.thought1 = "water";
    log.cacheMiniTutorialSpeech("Guan Yin", cut, null, pointerAt(posDest));
  }
}
