import type { Colour } from "./palette";

/** Blends a colour, which may be transparent, over another one. */
function over(top: Colour, below: Colour): Colour {
  const a = top >>> 24;
  if (a === 255 || !below) return top;
  if (!a) return below;
  const b = ((below >>> 24) * (255 - a)) / 255;
  const mix = (bits: number) =>
    Math.round((((top >>> bits) & 255) * a + ((below >>> bits) & 255) * b) / (a + b)) << bits;
  return ((Math.round(a + b) << 24) | mix(16) | mix(8) | mix(0)) >>> 0;
}

/**
 * A small picture made of pixels. Everything drawn outside its edges is ignored. All drawing methods return the
 * picture, so calls can be chained.
 */
export class Raster {
  readonly pixels: Uint32Array;

  constructor(
    readonly width: number,
    readonly height = width,
  ) {
    this.pixels = new Uint32Array(width * height);
  }

  inside(x: number, y: number): boolean {
    return x >= 0 && y >= 0 && x < this.width && y < this.height;
  }

  /** Returns the colour of a pixel, or 0 if the pixel is empty or outside the picture. */
  at(x: number, y: number): Colour {
    return this.inside(x, y) ? this.pixels[y * this.width + x] : 0;
  }

  set(x: number, y: number, colour: Colour): this {
    if (this.inside(x, y)) this.pixels[y * this.width + x] = colour;
    return this;
  }

  /** Recolours every pixel. `colour` returns the new colour, or undefined to keep the old one. */
  paint(colour: (x: number, y: number, old: Colour) => Colour | undefined): this {
    const before = this.pixels.slice();
    for (let y = 0, n = 0; y < this.height; y++)
      for (let x = 0; x < this.width; x++, n++) this.pixels[n] = colour(x, y, before[n]) ?? before[n];
    return this;
  }

  rect(left: number, top: number, width: number, height: number, colour: Colour): this {
    for (let y = top; y < top + height; y++) for (let x = left; x < left + width; x++) this.set(x, y, colour);
    return this;
  }

  /** Draws a filled ellipse that fits into the given box. */
  oval(left: number, top: number, width: number, height: number, colour: Colour): this {
    for (let y = 0; y < height; y++) {
      for (let x = 0; x < width; x++) {
        const dx = (2 * x + 1) / width - 1;
        const dy = (2 * y + 1) / height - 1;
        if (dx * dx + dy * dy <= 1) this.set(left + x, top + y, colour);
      }
    }
    return this;
  }

  line(x1: number, y1: number, x2: number, y2: number, colour: Colour): this {
    const steps = Math.max(Math.abs(x2 - x1), Math.abs(y2 - y1));
    for (let n = 0; n <= steps; n++) {
      const part = steps && n / steps;
      this.set(Math.round(x1 + (x2 - x1) * part), Math.round(y1 + (y2 - y1) * part), colour);
    }
    return this;
  }

  /** Draws a filled polygon, given by its corners. */
  shape(corners: [x: number, y: number][], colour: Colour): this {
    for (let y = 0; y < this.height; y++) {
      const crossings: number[] = [];
      corners.forEach(([x1, y1], n) => {
        const [x2, y2] = corners[(n + 1) % corners.length];
        if (y1 <= y + 0.5 !== y2 <= y + 0.5) crossings.push(x1 + ((y + 0.5 - y1) / (y2 - y1)) * (x2 - x1));
      });
      crossings.sort((a, b) => a - b);
      for (let n = 0; n + 1 < crossings.length; n += 2)
        for (let x = Math.round(crossings[n]); x < Math.round(crossings[n + 1]); x++) this.set(x, y, colour);
    }
    return this;
  }

  /** Draws another picture over this one. */
  draw(other: Raster, left = 0, top = 0): this {
    for (let y = 0; y < other.height; y++) {
      for (let x = 0; x < other.width; x++) {
        const colour = other.at(x, y);
        if (colour) this.set(left + x, top + y, over(colour, this.at(left + x, top + y)));
      }
    }
    return this;
  }

  /** Creates a picture of the given size. `from` returns the colour of each pixel. */
  private made(width: number, height: number, from: (x: number, y: number) => Colour): Raster {
    return new Raster(width, height).paint((x, y) => from(x, y));
  }

  crop(left: number, top: number, width: number, height: number): Raster {
    return this.made(width, height, (x, y) => this.at(left + x, top + y));
  }

  copy(): Raster {
    return this.crop(0, 0, this.width, this.height);
  }

  flip(): Raster {
    return this.made(this.width, this.height, (x, y) => this.at(this.width - 1 - x, y));
  }

  /** Returns the picture upside down. */
  flipVertically(): Raster {
    return this.made(this.width, this.height, (x, y) => this.at(x, this.height - 1 - y));
  }

  /** Returns the picture turned by 90 degrees clockwise. */
  turn(): Raster {
    return this.made(this.height, this.width, (x, y) => this.at(y, this.height - 1 - x));
  }

  move(dx: number, dy: number): Raster {
    return this.crop(-dx, -dy, this.width, this.height);
  }

  /** Returns the picture enlarged: each pixel becomes a square of `by` times `by` pixels. */
  enlarge(by: number): Raster {
    return this.made(this.width * by, this.height * by, (x, y) =>
      this.at(Math.floor(x / by), Math.floor(y / by)),
    );
  }
}

/**
 * Draws a picture from text, one letter per pixel: `pixels("rr.\n.rr", { r: c.red[2] })`. Letters that are missing in
 * `key` stay empty. Empty lines at the start and the end are ignored.
 */
export function pixels(text: string, key: Record<string, Colour | undefined>): Raster {
  const lines = text.replace(/^\n+|\s+$/g, "").split("\n");
  const raster = new Raster(Math.max(...lines.map((line) => line.length)), lines.length);
  return raster.paint((x, y) => key[lines[y][x]] ?? 0);
}
