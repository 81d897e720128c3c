import { compareArrays } from "../logic/core/helpers";

/** What shows one icon, and how low it hangs. */
export interface Reel<Picture> {
  y: number;
  texture: Picture;
}

/** Ticks, less one, that an icon rests before the next one slides in. */
const stallCount = 64;
/** Ticks of a slide, the last of which snaps the icons into place. */
const descentCount = 16;

/** Shows the icons of a list in turn: each slides down into a window and pushes out the one before. */
export class Carousel<Picture> {
  icons: string[] | null = null;
  private iconCurrentIndex = 0;
  private iconCurrent: string | null = null;
  private iconNextIndex = 0;
  private iconNext: string | null = null;
  private iconStall = stallCount;
  private iconDescent = 0;

  /** `height` is that of an icon and of the window. */
  constructor(
    private readonly icon1: Reel<Picture>,
    private readonly icon2: Reel<Picture>,
    private readonly height: number,
    private readonly getPicture: (icon: string) => Picture,
  ) {
    this.clear();
  }

  /** Forgets the list and comes to rest. */
  clear(): void {
    this.icons = null;
    this.iconCurrentIndex = this.iconNextIndex = 0;
    this.iconCurrent = this.iconNext = null;
    this.iconStall = stallCount;
    this.iconDescent = 0;
    this.icon1.y = 0;
    this.icon2.y = -this.height;
  }

  /** A list like the current one changes nothing. Another takes over with the next slide. */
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
      // The next tick ends a slide of no length, and loads from the new list.
      this.upper().y = this.height;
      this.iconDescent = 1;
      this.iconStall = 0;
      this.iconNext = null;
    }
    this.icons = icons;
  }

  /** Ends the first rest before it began. Then a single icon slides in once too. */
  spin(): void {
    this.iconStall = 0;
    this.iconCurrent = null;
  }

  /** While paused no rest ends, but a slide does. Answers whether an icon has just come to rest. */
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
