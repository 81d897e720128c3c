import type { SpellKey } from "../../data/stuff";
import {
  move_spell_28,
  move_spell_38,
  move_spell_40,
  move_spell_41,
  move_spell_45,
  move_spell_50,
} from "../core/constants";
import type { SpellLook } from "./record";

/** Icon, sounds and animation of each spell. */
export const spellMap: Record<SpellKey, SpellLook> = {
  wind: look("air_icon", "spell1", "wind_spell", move_spell_40, "spell4"),
  water: look("water_icon", "spell1", "water_spell", move_spell_40, "spell4"),
  fire: look("fire", "spell1", "fire_spell", move_spell_28, "spell3"),
  heal: look("heart", "music", "heal_spell", move_spell_38, "spell4"),
  confuse: look("confused", "spell1", "confuse_spell", move_spell_45, "spell4"),
  nature: look("nature", "music", "nature_spell", move_spell_45, "spell3"),
  ice: look("frozen_2", "spell2", "ice_spell", move_spell_28, "spell2"),
  time: look("time", "spell2", "time_spell", move_spell_41, "spell4"),
  sleep: look("zzz", "music", "sleep_spell", move_spell_50, "music"),
  love: { icon: "tame", sound: "music" },
  newspaper: { icon: "zzz", sound: "music" },
  rock: { icon: "rock", sound: "spell2" },
  death: look("skull", "spell1", "death_spell", move_spell_28, "spell3"),
  protect: { icon: "protect", sound: "music" },
  home: { icon: "scroll_home", sound: "music" },
};

/** Picture of the spell that an `arcane` hero has stored, by spell. */
export const spellScrollMap: Record<SpellKey, [image: string]> = {
  wind: ["scroll_wind"],
  water: ["scroll_water"],
  fire: ["scroll_fire"],
  heal: ["scroll_heal"],
  confuse: ["scroll_confuse"],
  nature: ["scroll_nature"],
  ice: ["scroll_ice"],
  time: ["scroll_time"],
  love: ["scroll_love"],
  sleep: ["scroll_sleep"],
  newspaper: ["newspaper"],
  rock: ["scroll_earth"],
  death: ["scroll_death"],
  protect: ["scroll_protect"],
  home: ["scroll_home"],
};

function look(icon: string, sound: string, animation: string, move: number, bigSound: string): SpellLook {
  return { icon, sound, big: { animation, move, sound: bigSound } };
}
