import type { HealthUpdate, SoulStatus } from "../logic/log/status";
import { HUD_HEIGHT, TOTAL_WIDTH } from "./layout";

/**
 * The values that the row of icons above the map can show. The hero has all of them, anything else only a few.
 * Missing values aren't drawn.
 */
export type HealthRecord = Partial<Omit<HealthUpdate, keyof SoulStatus>> & SoulStatus;

export interface HealthIcon {
  image: string;
  state?: string;
  /** Name of what the icon shows. The icon's help text is found by this name. */
  desc: string;
  x: number;
  width: number;
  /** Whether the icon blinks when the hero is close to death. */
  flash: boolean;
}

export const maxHearts = 20;
const whole = HUD_HEIGHT;
const half = whole / 2;
const rowLimit = TOTAL_WIDTH - whole;

/**
 * Returns the icons of the row, from left to right. If there isn't enough room, they are drawn closer together. Icons
 * that still don't fit are left out.
 */
export function healthRow(update: HealthRecord, squeeze = 0): HealthIcon[] {
  const row = new Row(squeeze);
  fill(row, update);
  return row.full && squeeze < 2 ? healthRow(update, squeeze + 1) : row.icons;
}

function fill(row: Row, update: HealthRecord): void {
  const { health, hpMax, extrahealth, protect, poison, steed, special, questStatus, miscMeter } = update;
  if (update.helphelp) row.signs(1, "question", "helphelp");
  row.meter("heart", 2 * (health ?? Number.NaN), { flash: true, closed: false });
  row.empties(2 * Math.max(0, (hpMax ?? Number.NaN) - (health ?? Number.NaN)), {
    flash: true,
    closed: !extrahealth && !protect,
  });
  if (extrahealth) {
    row.meter("extra_heart", 2 * extrahealth, { flash: true, closed: false });
    row.empties(2 * Math.max(0, 1 - extrahealth), { closed: !protect });
  }
  for (const strength of ["protect", "attack", "defense", "pierce"] as const) {
    row.meter(strength, 2 * (update[strength] ?? 0));
  }
  if (poison) row.meter("poison", 6 - 2 * poison.count - (poison.turn === 2 ? 1 : 0));
  row.meter("eye", Math.ceil((update.blind ?? 0) / 2));
  row.meter("hallucinate", Math.ceil((update.hallucinate ?? 0) / 2));
  row.meter("angry", Math.ceil((update.enraged ?? 0) / 2));
  row.meter("confused", update.confused ?? 0);
  if (update.desert) row.signs(update.desert, "exposure", "desert");
  row.meter("air_bubble", 2 * (update.air ?? 0));
  if (steed) row.signs(1, steed, steed === "saddle" ? "saddle" : "steed");
  if (update.flying) row.signs(1, "bird", "flying", "fly_up");
  if (update.sink) row.signs(1, "water_bubble", "sink");
  if (special) row.signs(1, special, "special");
  if (update.blessing) row.signs(1, "amulet", "blessing");
  if (questStatus) row.signs(1, questStatus, "questStatus");
  if (update.sins) row.signs(update.sins, "mask_tragedy", "sin");
  if (miscMeter) row.meter(miscMeter.type, miscMeter.value);
}

interface Style {
  flash?: boolean;
  /** Whether the icons are followed by a gap. */
  closed?: boolean;
}

/** Places icons from left to right. The gap after an icon is added even if there was no room for the icon. */
class Row {
  readonly icons: HealthIcon[] = [];
  private x = 0;

  /** `squeeze` says how much closer together the icons are than usual, from 0 to 2. */
  constructor(private readonly squeeze: number) {}

  get full(): boolean {
    return this.icons.length >= maxHearts || this.x >= rowLimit;
  }

  /** Adds whole icons, followed by a small gap. */
  signs(count: number, image: string, desc: string, state?: string): void {
    this.wholes(count, image, desc, state);
    this.x += whole / 4;
  }

  /** Adds a value that is counted in half icons: first the whole icons, and then a half icon if one is left over. */
  meter(name: string, halves: number, { flash = false, closed = true }: Style = {}): void {
    if (!(halves > 0)) return;
    this.wholes(Math.floor(halves / 2), name, name);
    const rest = halves % 2;
    this.halves(rest, name, 0, flash);
    if (closed) this.x += rest ? half - 8 * this.squeeze : half;
  }

  /**
   * Adds the empty halves of hearts. If their number is odd, the first one completes the half heart before it, and
   * there is no gap after them.
   */
  empties(halves: number, { flash = false, closed = true }: Style): void {
    if (Number.isNaN(halves)) return;
    const odd = halves % 2 ? 1 : 0;
    this.halves(halves, "emptyHeart", odd, flash);
    if (closed && !odd) this.x += half;
  }

  /** Adds whole icons. In a crowded row they overlap. */
  private wholes(count: number, image: string, desc: string, state?: string): void {
    for (let n = 0; n < count && !this.full; n++) {
      this.icons.push({ image, state, desc, x: this.x, width: whole, flash: false });
      this.x += whole - 8 * this.squeeze;
    }
  }

  private halves(count: number, desc: string, side: number, flash: boolean): void {
    for (let n = 0; n < count && !this.full; n++) {
      const image = `${desc}_${(n + side) % 2 ? "right" : "left"}`;
      this.icons.push({ image, desc, x: this.x, width: half, flash });
      this.x += half;
    }
  }
}
