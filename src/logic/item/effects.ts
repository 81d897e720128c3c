import type { Saykey } from "../../data/texts/npcSayData";
import type { TrapName } from "../../data/trapdata";
import {
  move_appear_instant,
  move_gone_instant,
  move_instant,
  move_orbit,
  move_shake,
  move_singledip,
} from "../core/constants";
import type { Pos } from "../core/pos";
import type { Habitat } from "../map/habitat";
import { log, player } from "../run";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";

/* Effects that several spells and items share. */

/** Reveals a hidden soul. If the hero is the `unhider`, the soul's sudden appearance may startle the hero. */
export function soulUnhide(soul: Soul, unhider?: Soul | null): void {
  if (soul.unhide(unhider)) log.soulMovement(soul.map, soul, soul.pos, soul.pos, move_appear_instant);
}

/** Shows an icon above a soul, even if the hero can't see the soul's square. */
export function showIcon(soul: Soul, icon: string, sound?: string): void {
  log.animateEvent(soul.map, icon, soul.pos, move_singledip, sound, { anywhere: true });
}

/** Shows that something had no effect on the soul. */
export function showNoEffect(soul: Soul): void {
  showIcon(soul, "mask_comedy");
}

export function showNoEffectIfSeen(soul: Soul): void {
  if (player.canSee(soul)) showNoEffect(soul);
}

/** Tames a soul by force. Returns false if that fails. Only the hero can tame souls. */
export function charm(soul: Soul, tamer: Soul, wakes?: boolean): boolean {
  if (!soul.tame(tamer, true)) return false;
  if (wakes) soul.unsleep();
  soulUnhide(soul);
  log.animateEvent(soul.map, "tame", soul.pos, move_singledip, "heal");
  return true;
}

/** Makes a steed take damage in place of its rider. */
export function hurtSteed(rider: Soul, steed: Soul, hearts: number, killer?: Soul): void {
  const { map, pos } = rider;
  const { hp } = steed;
  if (steed.loseHp(hearts, true)) rider.killSteed(killer);
  else
    log.soulMovement(map, rider, pos, pos, move_shake, {
      sound: steed.getDamageSound(),
      hpStart: hp,
      hpEnd: steed.hp,
    });
}

/**
 * Damages a soul, but not its steed. With `dies`, the soul dies even if it has hearts left.
 */
export function hurt(
  soul: Soul,
  hearts: number,
  attacker: Soul,
  { killDesc, dies, icon }: { killDesc?: string; dies?: boolean; icon?: string },
): void {
  const { map, hp } = soul;
  if (soul.loseHp(hearts, true) || dies) {
    if (killDesc) soul.killDesc = killDesc;
    map.choir.killSoul(soul, attacker, true);
    return;
  }
  if (icon) showIcon(soul, icon);
  soul.getHit(attacker);
  soulUnhide(soul, attacker);
  map.shake(soul, hp);
}

/** Makes the storekeeper on this map close the store. For the `culprit`, this can be a sin. */
export function angerVendor(map: Habitat, saykey: Saykey, culprit?: Soul): void {
  const vendor = map.isVendor() && map.getVendor();
  if (!vendor) return;
  vendor.saySaykey(saykey);
  map.closed = 1;
  culprit?.commitSin("destroy");
}

/** Changes the type of a trap. A hidden trap stays hidden. */
export function changeTrap(tile: Tile, type: TrapName): void {
  const { map, pos, trap } = tile;
  if (!trap) return;
  const show = (speed: number) => {
    if (trap.canSee(player)) log.trapMovement(map, trap, pos, pos, speed, trap.getAlpha(player));
  };
  show(move_gone_instant);
  trap.type = type;
  show(move_instant);
}

/** Removes a web, or the spikes from a pit. */
export function clearTrap(tile: Tile): void {
  const type = tile.trap?.type;
  if (type === "spike_pit" || type === "spike_pit_poison") changeTrap(tile, "hole");
  else if (type === "web") tile.deleteTrap();
}

export function playMusic(map: Habitat, pos: Pos, user: Soul, sound = "music"): void {
  log.animateEvent(map, "music_note", pos, move_orbit, sound);
  user.deed("instrument");
}
