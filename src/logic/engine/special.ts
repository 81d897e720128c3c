import type { Cutkey } from "../../data/texts/cutsceneData";
import {
  move_doubledip,
  move_instant,
  move_orbit,
  move_shake,
  move_singledip,
  move_spell_45,
} from "../core/constants";
import { getSquarePosArray } from "../core/helpers";
import type { Result } from "../core/result";
import { Item } from "../item/item";
import { clientAudio, log, player, plot } from "../run";
import type { Beast } from "../soul/beast";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";
import type { TapSlot } from "./codes";
import { EngineStart } from "./start";

/** Terrain that turns into floor when the hero prays next to it. */
const prayedOpen = new Set(["closed_door", "bookshelf", "rubble"]);

/** Resting, and special actions of some heroes. With `hold`, a special action only shows help and returns 0. */
export abstract class EngineSpecial extends EngineStart {
  /**
   * Handles a tap on an inventory slot. Some special actions, such as dropping an item from the giant's sack, are the
   * same as a tap on a slot.
   */
  abstract tapItem(category: TapSlot, hold?: boolean): Result;

  /** Performs the hero's special action. If there are several, uses the first one that is possible now. */
  doSpecial(hold?: boolean): Result {
    if (player.canArcane()) return this.arcane(hold);
    if (player.canWaterMagic()) return this.waterMagic(hold);
    if (player.canSmokeBomb()) return this.smokeBomb(hold);
    if (player.stat("bearForm") && player.animalForm) return this.unbear(hold);
    if (player.stat("batForm") && player.animalForm) return this.unbat(hold);
    if (player.canBearForm()) return this.bearForm(hold);
    if (player.stat("batForm")) return this.batForm(hold);
    if (player.stat("animalFriend")) return this.sing(hold);
    if (player.canGiantSack()) return this.tapItem("accessory", hold);
    if (player.canBook()) return this.tapItem("armour", hold);
    if (player.canCauldron()) return this.cauldron(hold);
    return 0;
  }

  arcane(hold?: boolean): Result {
    if (hold) return help("help_arcane");
    const spell = player.canArcane() && player.storeSpell;
    if (!spell) return 0;
    Item.castSpell(player.pos, player.map, player, spell);
    player.storeSpell = null;
    return 1;
  }

  waterMagic(hold?: boolean): Result {
    if (hold) return help("help_watermagic");
    if (!player.canWaterMagic()) return 0;
    const { map, pos } = player;
    player.prayer = 1;
    player.interrupt();
    log.analyticInc("waterMagic");
    log.animateEvent(map, "water_spell", pos, move_spell_45, "spell1");
    Item.cast.water(pos, map, player);
    // Tell the quests that a scroll of water was used, because water magic affects them in the same way.
    plot.itemUse(map, player, new Item("scroll of water", map));
    return 1;
  }

  smokeBomb(hold?: boolean): Result {
    if (hold) return help("help_smokebomb");
    if (!player.canSmokeBomb()) return 0;
    const { map, pos, tile } = player;
    player.prayer = 1;
    player.interrupt();
    log.analyticInc("smokeBomb");
    log.animateEvent(map, "question", pos, move_orbit, "sparkle");
    for (const soul of map.getAdjacentSouls(pos)) {
      if (soul.incapacitated()) continue;
      (soul as Beast).aware = 0;
      soul.setStatOverride("vaguelyAware", 0);
      soul.surprise = true;
    }
    map.choir.smokeBomb();
    player.smoke = tile.type;
    player.unhidden = 0;
    log.soulMovement(map, player, pos, pos, move_instant);
    return 2;
  }

  bearForm(hold?: boolean): Result {
    if (hold) return help("help_bearform");
    if (!player.canBearForm()) return 0;
    player.changeForm();
    player.prayer = 1;
    player.addHp(99);
    return finishFormChange("bearForm");
  }

  unbear(hold?: boolean): Result {
    if (hold) return help("help_unbear");
    if (!player.animalForm) return 0;
    player.changeForm();
    return finishFormChange("unbear");
  }

  batForm(hold?: boolean): Result {
    if (hold) return help("help_batform");
    if (player.animalForm) return 0;
    player.changeForm();
    player.land();
    return finishFormChange("batForm");
  }

  unbat(hold?: boolean): Result {
    if (hold) return help("help_unbat");
    if (!player.animalForm) return 0;
    player.changeForm();
    return finishFormChange("unbat");
  }

  /** Puts the tame souls around the hero to sleep, or wakes them if they are all asleep. */
  sing(hold?: boolean): Result {
    const song = player.sleepSong();
    const lullaby = song === "music_note";
    if (hold) return help(lullaby ? "help_singsleep" : "help_singloud");
    const { map, pos } = player;
    if (song) log.animateEvent(map, song, pos, move_orbit, lullaby ? "sparkle" : "music");
    for (const soul of map.getAdjacentSouls(pos)) {
      if (!soul.stat("tame")) continue;
      if (lullaby) soul.strikeSleep();
      else soul.unsleep();
    }
    player.interrupt();
    log.analyticInc("sing");
    return 1;
  }

  spellbook(hold?: boolean): Result {
    if (hold) return help("help_spellbook");
    const result = player.spellbook();
    if (result) {
      clientAudio.playSound("miss");
      player.interrupt();
      log.analyticInc("spellbook");
    }
    return result;
  }

  cauldron(hold?: boolean): Result {
    if (hold) return help("help_cauldron");
    if (!player.cauldron()) return 0;
    player.interrupt();
    clientAudio.playSound("sparkle");
    log.analyticInc("cauldron");
    log.achievement("HubbleBubble");
    return 2;
  }

  pray(hold?: boolean): Result {
    if (hold) return help("help_pray");
    if (!player.canPray()) return 0;
    const { map, pos } = player;
    const sins = Object.keys(player.sins).length;
    if (!player.stat("blessing")) player.prayer = 1;
    player.setStatOverride("blessing", 0);
    player.heal(1, true);
    player.interrupt();
    log.analyticInc("pray");
    log.animateEvent(map, "amulet", pos, move_doubledip);
    if (!sins) log.animateEvent(map, "fire_spell", pos, move_spell_45, "spell3");
    else if (sins === 1) log.animateEvent(map, "fire", pos, move_orbit, "spell1");

    player.tile.consecrated = true;
    for (const at of getSquarePosArray(pos, 1)) {
      const tile = map.getTile(at);
      if (!tile || tile.outsideBuilding()) continue;
      tile.consecrated = true;
      const soul = tile.getSoul();
      if (soul?.isHero()) continue;
      if (soul && !smite(tile, soul, sins)) continue;
      if (prayedOpen.has(tile.type)) tile.changeType("floor", player);
      tile.check("prayer", player);
    }
    if (map.isVendor()) map.getVendor()?.saySaykey("vendor_miracle");
    return 2;
  }

  switchOffhand(hold?: boolean): Result {
    if (hold) return help("help_swap");
    if (!player.switchOffhand()) return 0;
    player.interrupt();
    player.getItem("weapon")?.animateEvent(player.map, player.pos, move_singledip, "struggle");
    return 2;
  }

  rest(): Result {
    if (player.restless()) return this.refuse();
    player.rest();
    const { map, tile } = player;
    log.analyticInc("rest", "terrain", tile.type);
    log.analyticInc("rest", "mapType", map.type);
    log.analyticInc("rest", "mapCategory", map.getCategory());
    log.analyticInc("rest", "all");
    return 1;
  }

  /** Makes the hero shake, because the input had no effect. */
  protected refuse(): 0 {
    const { map, pos } = player;
    log.soulMovement(map, player, pos, pos, move_shake, { sound: "shake" });
    return 0;
  }
}

function help(scene: Cutkey): 0 {
  log.setCutkey(scene);
  return 0;
}

function finishFormChange(form: string): 2 {
  player.interrupt();
  log.analyticInc(form);
  return 2;
}

/**
 * Makes a prayer strike a soul next to the hero. Returns false if the soul is spared, for example because it is a
 * friend. The prayer then only consecrates the soul's square.
 */
function smite(tile: Tile, soul: Soul, sins: number): boolean {
  const { map, pos } = tile;
  if (plot.preach(soul) || soul.isNpc() || soul.stat("tame") || soul.stat("inert") || soul.stat("friend")) {
    return false;
  }
  Item.soulUnhide(soul);
  player.malign(soul);
  const hp = soul.hp;
  if (sins >= 2) {
    log.animateEvent(map, "mask_comedy", pos, move_singledip);
    soul.getHit(player);
  } else if (soul.loseHp(sins ? 1 : 2)) map.choir.killSoul(soul, player, true);
  else {
    soul.getHit(player);
    log.soulMovement(map, soul, pos, pos, move_shake, {
      sound: soul.getDamageSound(),
      hpStart: hp,
      hpEnd: soul.hp,
    });
  }
  return true;
}
