import { globals } from "../../globals";
import { size } from "../core/helpers";
import { player, plot } from "../run";
import { LogRecord } from "./record";

/** The hero's values in the status bar. */
export interface HealthUpdate {
  health: number;
  extrahealth: number;
  desert: number;
  air: number;
  /**
   * The hero's poison, or null. This is the hero's own object and not a copy, so its values change while the poison
   * lasts.
   */
  poison: { turn: number; count: number } | null;
  steed: string | null;
  blind: number;
  confused: number;
  hallucinate: number;
  enraged: number;
  flying: boolean;
  sink: boolean;
  attack: number;
  defense: number;
  pierce: number;
  questStatus?: string | null;
  sins: number;
  protect: number;
  hpMax: number;
  miscMeter?: { type: string; value: number } | null;
  helphelp: boolean;
  special?: string | null;
  blessing: number | false;
}

/** Values of a soul, an item or terrain. The status bar shows them while the player asks for help about it. */
export interface SoulStatus {
  health?: number | null;
  hpMax?: number | null;
  attack?: number | null;
  defense?: number | null;
  pierce?: number | null;
  flying?: boolean | number;
  air?: number;
}

/** Creates the hero's values for the status bar. */
export abstract class LogStatus extends LogRecord {
  /**
   * Returns null if the hero is dead, or if its hearts and poison are the same as in the last update. Poison counts
   * as changed when it begins or ends. With `force`, always returns the values.
   */
  getHealthUpdate(force?: boolean): HealthUpdate | null {
    const { hp, poison, steed } = player;
    if (!force && ((hp === this.oldHp && poison === (this.oldPoison ?? null)) || player.dead())) return null;
    this.oldHp = hp;
    this.oldPoison = poison;

    const hpMax = player.stat("hpMax") ?? 0;
    const needsAir = player.needsAir();
    return {
      health: Math.min(hp, hpMax),
      extrahealth: Math.max(hp - hpMax, 0),
      desert: Math.min(player.desert, player.exposureLimit()),
      air: needsAir ? Math.min(player.air, 3) : 0,
      poison,
      steed: steed ? steed.getImage() : player.mounted() ? "saddle" : null,
      blind: player.blind,
      confused: player.confused,
      hallucinate: player.hallucinate ? player.hallucinateTimer + 1 : 0,
      enraged: player.enraged,
      flying: player.flying(),
      sink: !!player.stat("noSwim", true) && player.breather() && !steed && !needsAir,
      attack: player.attackStrength(),
      defense: player.defenseStrength(),
      pierce: player.pierce(),
      questStatus: plot.questStatus(player.map),
      sins: Math.min(size(player.sins), 3),
      protect: player.protect,
      hpMax,
      miscMeter: player.miscMeter(),
      helphelp: globals.global_playmode <= 1,
      special: this.getSpecial(),
      blessing: player.canPray(),
    };
  }

  /** Returns the icon of the special action that the hero can use now. */
  getSpecial(): string | null | undefined {
    const { animalForm } = player;
    if (player.canWaterMagic()) return "water_icon";
    if (player.canSmokeBomb()) return "change";
    if (animalForm && player.stat("bearForm")) return "hero_druid";
    if (player.canBearForm()) return "bear";
    if (player.stat("batForm")) return animalForm ? "hero_vampire" : "bat";
    if (player.stat("animalFriend")) return player.sleepSong();
    const spell = player.canArcane();
    if (spell) return spell;
    if (player.canGiantSack()) return "sack";
    if (player.canBook()) return "book";
    return player.canCauldron() ? "cauldron" : undefined;
  }
}
