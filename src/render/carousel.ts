import { compareArrays } from "../logic/core/helpers";

/** A sprite that shows one icon and can slide up and down. */
export interface Reel<Picture> {
  y: number;
  texture: Picture;
}

/** An icon rests for `stallCount - 1` ticks before the next one slides in. */
const stallCount = 64;
/** Number of ticks that an icon takes to slide in. In the last tick it jumps to its exact place. */
const descentCount = 16;

/** Shows the icons of a list in turn. Each icon slides down into a window and pushes out the previous one. */
export class Carousel<Picture> {
  icons: string[] | null = null;
  private iconCurrentIndex = 0;
  private iconCurrent: string | null = null;
  private iconNextIndex = 0;
  private iconNext: string | null = null;
  private iconStall = stallCount;
  private iconDescent = 0;

  /** `height` is the height of an icon, and also of the window. */
  constructor(
    private readonly icon1: Reel<Picture>,
    private readonly icon2: Reel<Picture>,
    private readonly height: number,
    private readonly getPicture: (icon: string) => Picture,
  ) {
    this.clear();
  }

  /** Forgets the list of icons and stops. */
  clear(): void {
    this.icons = null;
    this.iconCurrentIndex = this.iconNextIndex = 0;
    this.iconCurrent = this.iconNext = null;
    this.iconStall = stallCount;
    this.iconDescent = 0;
    this.icon1.y = 0;
    this.icon2.y = -this.height;
  }

  /** Sets the list of icons. An equal list changes nothing. A different list is used from the next slide on. */
  setIcons(icons: string[]): void {
    if (compareArrays(icons, this.icons)) return;
    this.iconNextIndex = 0;
    if (!this.icons) {
      this.icon1.texture = this.getPicture(icons[0]);
      this.iconCurrentIndex = 0;
      this.iconCurrent = icons[0];
      this.iconStall = stallCount;
      if (icons.length > 1) this.load(this.icon2, icons, 1);
    } else if (this.iconStall && this.iconDescent) {
      // Make the next tick end a slide, without any visible movement. That tick then loads an icon from the new list.
      this.upper().y = this.height;
      this.iconDescent = 1;
      this.iconStall = 0;
      this.iconNext = null;
    }
    this.icons = icons;
  }

  /** Makes the next icon slide in immediately. A single icon slides in once, after the usual rest. */
  spin(): void {
    this.iconStall = 0;
    this.iconCurrent = null;
  }

  /**
   * Moves the icons by one tick. If `paused` is true, a resting icon stays, but a slide is finished. Returns whether
   * an icon has just come to rest.
   */
  tick(paused = false): boolean {
    const { icons } = this;
    if (!icons) return false;
    if (!paused) this.iconStall = Math.max(0, this.iconStall - 1);
    if (this.iconStall > 0) return false;
    const sliding = this.iconDescent > 0;
    this.iconDescent = Math.max(0, this.iconDescent - 1);
    if (this.iconDescent > 0) {
      this.icon1.y += this.height / descentCount;
      this.icon2.y += this.height / descentCount;
      return false;
    }
    const upper = this.upper();
    const lower = upper === this.icon1 ? this.icon2 : this.icon1;
    if (sliding) {
      lower.texture = upper.texture;
      upper.y = -this.height;
      lower.y = 0;
    }
    if (this.iconNext) {
      this.iconCurrentIndex = this.iconNextIndex;
      this.iconCurrent = this.iconNext;
    }
    if (icons.length <= 1 && this.iconCurrent === icons[0]) return sliding;
    this.load(upper, icons, this.iconCurrentIndex + 1 < icons.length ? this.iconCurrentIndex + 1 : 0);
    this.iconStall = stallCount;
    return sliding;
  }

  private upper(): Reel<Picture> {
    return this.icon1.y < this.icon2.y ? this.icon1 : this.icon2;
  }

  private load(reel: Reel<Picture>, icons: string[], index: number): void {
    this.iconNextIndex = index;
    this.iconNext = icons[index];
    this.iconDescent = descentCount;
    reel.texture = this.getPicture(this.iconNext);
  }
}
