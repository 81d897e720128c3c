import { type TerrainName, terrain } from "../../data/terrain";
import type { Cutkey } from "../../data/texts/cutsceneData";
import {
  building_outside,
  move_doubledip,
  move_gone_instant,
  move_in_attack,
  move_instant,
  move_out_attack,
  move_singledip,
} from "../core/constants";
import { keys } from "../core/helpers";
import { origin, type Pos } from "../core/pos";
import type { Result } from "../core/result";
import { ucfirst } from "../core/words";
import { clientAudio, log, player, plot } from "../run";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";
import { HabitatPlacing } from "./placing";

/** Rules for tiles that a soul steps against, such as beds, doors, walls and chests, and for the escape thread. */
export abstract class HabitatInteractions extends HabitatPlacing {
  /**
   * Checks whether a soul can sleep here. Returns undefined if it can and 2 if it can't. Returns 1 if a hidden enemy
   * nearby keeps it awake, which uses the turn.
   */
  bedCheck(soul: Soul, _tile: Tile): 1 | 2 | undefined {
    let refusal: Cutkey | undefined;
    if (soul.restless()) refusal = "bed_restless";
    else if (soul.stat("undead")) refusal = "bed_undead";
    else if (soul.stat("aquatic")) refusal = "bed_aquatic";
    else if (soul.stat("noSleep")) refusal = "bed_nosleep";
    if (refusal) {
      log.setCutkey(refusal);
      return 2;
    }
    for (const near of this.getAdjacentSouls(soul.pos)) {
      if (!near.stat("aggressive") || near.stat("tame")) continue;
      if (soul.canSee(near)) {
        log.setCutkey("bed_enemies");
        return 2;
      }
      if (near.stat("ambush")) {
        log.setCutkey("bed_ambush");
        return 1;
      }
    }
    return undefined;
  }

  bed(soul: Soul, tile: Tile): Result {
    if (tile.type !== "bed") return 0;
    const refused = this.bedCheck(soul, tile);
    if (refused) return refused;
    const bonus = soul.stat("naturalMount") ? 0 : 1;
    if (!soul.bedSleep(bonus, true)) {
      log.setCutkey("bed_layabout");
      return 2;
    }
    log.minorCutkey(bonus ? "bed_strange" : "bed_naturalmount");
    soul.bedSleep(bonus);
    soul.deed("rest", 3);
    return 1;
  }

  /**
   * Digs through a wall or a similar tile. Returns 1 if it works. Only the hero's tools count, even if another soul
   * digs.
   */
  mine(soul: Soul, tile: Tile): 1 | undefined {
    const mined = tile.stat("mine");
    if (!mined || !player.stat("mine", true)) return undefined;
    if (soul.traverse(soul.tile, tile, tile.pos) || soul.animalLock()) return undefined;

    // A hole in a building's wall leads outside.
    const becomes = this.isBuilding() && !tile.stat("interior") ? building_outside : mined;
    log.analyticInc("mineTerrain", "all");
    log.analyticInc("mineTerrain", tile.type);
    if (this.isCave()) log.achievement("StrikeTheEarth");
    this.showStrike(soul, tile);
    let message = "You strike the earth.";
    if (tile.type === "bookshelf") message = "You shatter a bookshelf.";
    else if (this.tileset() === "bowels") message = "You strike a mound of flesh!";
    tile.changeType(becomes, soul);
    this.restateArea(tile.pos, true);
    soul.setStun(1);
    soul.land();
    this.riskCaveIn(soul, message);
    return 1;
  }

  /**
   * Unlocks a closed door with a key, or smashes the tile if the soul is strong enough. Returns 1 if either worked.
   */
  door(soul: Soul, tile: Tile): 1 | undefined {
    const key = tile.type === "closed_door" && soul.hasItem("key", true);
    if (key) {
      key.animateEvent(this, tile.pos, move_doubledip, "heal");
      soul.unsetItem(key, true);
      soul.tile.freeSpacePickup(soul, key.stat("category"));
      tile.changeType("open_door", soul);
      if (!tile.consecrated) soul.commitSin("door");
      log.analyticInc("openDoor");
      return 1;
    }

    const smashed = tile.stat("smashable");
    if (!smashed) return undefined;
    const { steed } = soul;
    const heavy = (soul.stat("size") ?? 0) >= 3 || (steed?.stat("size") ?? 0) >= 3;
    const trained = !!soul.stat("kungfu") && soul.attackChain >= 3;
    if (trained) soul.canCharge = 1;
    const smashes = heavy || trained || soul.enraged || steed?.enraged || soul.hasItemStat("smash", true);
    if (!smashes || soul.traverse(soul.tile, tile, tile.pos)) return undefined;

    this.showStrike(soul, tile);
    if (tile.type === "closed_door" && !tile.consecrated) soul.commitSin("door");
    const occupant = tile.getSoul();
    if (occupant) this.choir.killSoul(occupant, soul, true);
    const message = `${ucfirst(tile.sayType())} ${tile.stat("plural") ? "are" : "is"} smashed!`;
    tile.changeType(smashed, soul);
    soul.land();
    soul.canCharge = 1;
    if (heavy) soul.setStun(1);
    this.riskCaveIn(soul, message);
    log.analyticInc("smashDoor");
    return 1;
  }

  /** Shows a soul striking a tile, with a puff of dust. */
  private showStrike(soul: Soul, tile: Tile): void {
    const dust = (speed: number) =>
      log.movement(this, tile.pos, {
        name: "attackAnimation_impact_simple",
        type: "effects",
        speed,
        alpha: 1,
      });
    const reach = soul.pos.animHalfPos(tile.pos, 2 / 3);
    dust(move_instant);
    log.soulMovement(this, soul, soul.pos, reach, move_in_attack, { sound: "struggle" });
    log.soulMovement(this, soul, soul.pos, reach, move_out_attack);
    dust(move_gone_instant);
  }

  /** Makes a loud noise, which can make a cave collapse. Returns true if that killed the hero. */
  riskCaveIn(soul: Soul | null | undefined, message: string, omitRockFalls?: boolean): boolean {
    if (!this.caveIn(soul, message, omitRockFalls)) return false;
    player.killDesc = "There was a cave-in.";
    this.choir.killSoul(player);
    return true;
  }

  /** Returns the terrain types that no soul of this size can enter. */
  getBlockTypes(soul: Soul): Set<TerrainName> {
    const tiny = soul.stat("size") === 1;
    const blocks = (type: TerrainName) => terrain[type].impassable && !(tiny && terrain[type].tinyPassable);
    return new Set(keys(terrain).filter(blocks));
  }

  /**
   * Checks whether the escape thread works at a position. If it doesn't, returns the soul that prevents it, or true
   * if there is another reason. The thread works only in a dead end: at most two neighbouring squares may be open,
   * and two open ones must share a side.
   */
  threadBlock(pos: Pos = player.pos, ignoreSoul?: boolean): boolean | Soul | undefined {
    if (this.isOpenMap() || pos.same(origin)) return true;
    const blockTypes = this.getBlockTypes(player);
    let blocks = 0;
    let enemy: Soul | undefined;
    let firstOpen: Tile | undefined;
    let touching = false;
    for (const tile of this.getAdjacentTiles(pos)) {
      const soul = tile.getSoul();
      if (blockTypes.has(tile.type) || (soul && fillsItsSquare(soul))) blocks++;
      else if (!ignoreSoul && soul && pursues(soul, tile)) enemy = soul;
      else if (!firstOpen) firstOpen = tile;
      // `touching` matters only with two open tiles, so a later tile may overwrite it.
      else touching = !!firstOpen.pos.adjacent(tile.pos, true);
    }
    if (blocks < 6) return true;
    if (enemy) return enemy;
    return blocks === 6 && !touching ? true : undefined;
  }

  /** Prepares the hero's escape with the thread and returns 1 if it works. `teleport` then moves the hero. */
  useThread(): 0 | 1 {
    const block = this.threadBlock(player.pos);
    if (block) {
      if (block !== true) log.setCutkey("thread_block", { bgChar: block.getImage() });
      return 0;
    }
    const target = plot.escapeTarget() ?? origin;
    if (this.getSoul(target)) {
      log.setCutkey("escape_exitblocked");
      return 0;
    }
    player.teleportTarget = { map: this.asHabitat, pos: target };
    log.animateEvent(this, "upstairsEscape", player.pos, move_singledip, "struggle");
    player.incMoves();
    player.deed("escape");
    player.interrupt();
    log.analyticInc("escape");
    return 1;
  }

  openChest(tile: Tile, soul: Soul): 0 | 1 {
    const chest = tile.getItem();
    if (chest?.type !== "chest") return 0;
    log.analyticInc("openChest", String(chest.stat("boost") ?? 0));
    log.analyticInc("openChest", "all");
    const reward = plot.chestOpen(this.asHabitat, tile.pos, soul.pos, soul, chest) ?? plot.chest(tile);
    clientAudio.playSound("struggle");
    tile.deleteItem(chest, true);
    if (reward) {
      const takesIt = soul.isHero() && soul.tile === tile && soul.freeSpace(reward.type, true);
      if (takesIt) soul.receiveItem(reward);
      else tile.addItem(reward);
    }
    soul.unhide();
    return 1;
  }
}

/** Whether the escape thread treats this soul like a wall. */
function fillsItsSquare(soul: Soul): boolean {
  return !!(soul.stat("inert") || soul.stat("immortal") || (soul.sleep && player.stat("peaceful")));
}

/** Whether a soul would follow the hero. If so, the escape thread doesn't work. */
function pursues(soul: Soul, tile: Tile): boolean {
  if (soul.isHero() || soul.isNpc() || player.extraTurns || !player.canSee(soul)) return false;
  if (!soul.canAttack(player) || soul.incapacitated()) return false;
  if (soul.stat("tame") || soul.stat("friend") || soul.stat("inert")) return false;
  return !(tile.trap && (tile.trap.type === "web" || (tile.trap.isPit() && !soul.flying())));
}
