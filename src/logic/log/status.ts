import { globals } from "../../globals";
import { size } from "../core/helpers";
import { player, plot } from "../run";
import { LogRecord } from "./record";

/** What the status bar shows of the hero. */
export interface HealthUpdate {
  health: number;
  extrahealth: number;
  desert: number;
  air: number;
  /** The hero's own record, which changes in place while the poison lasts. */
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

/** The numbers of a held soul, item or terrain, shown in the status bar for the moment. */
export interface SoulStatus {
  health?: number | null;
  hpMax?: number | null;
  attack?: number | null;
  defense?: number | null;
  pierce?: number | null;
  flying?: boolean | number;
  air?: number;
}

/** The hero's status record, made only when something changed. */
export abstract class LogStatus extends LogRecord {
  /**
   * Null while hearts and poison are as they were at the last one, and once the hero is dead; with force
   * always a record. Poison counts as changed when it begins or ends, not while it runs.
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

  /** Icon of the special action that is open to the hero. */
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
