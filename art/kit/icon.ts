import { createRequire } from "node:module";
import { Resvg } from "@resvg/resvg-js";
import { outline, shaded } from "./finish";
import { type Colour, ink, matched } from "./palette";
import { Raster } from "./raster";

interface IconSet {
  icons: Record<string, { body: string; width?: number; height?: number }>;
  aliases?: Record<string, { parent: string }>;
  width?: number;
  height?: number;
}

const load = createRequire(import.meta.url);
const sets = new Map<string, IconSet>();

function svg(id: string): string {
  const [prefix, name] = id.split(":");
  const set = sets.get(prefix) ?? (load(`@iconify-json/${prefix}/icons.json`) as IconSet);
  sets.set(prefix, set);
  const icon = set.icons[name] ?? set.icons[set.aliases?.[name]?.parent ?? ""];
  if (!icon) throw new Error(`There is no icon ${id}.`);
  const width = icon.width ?? set.width ?? 16;
  const height = icon.height ?? set.height ?? 16;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${icon.body}</svg>`;
}

const fine = 384;
const drawn = new Map<string, { pixels: Buffer; left: number; top: number; width: number; height: number }>();

/** The icon in fine pixels, and the box that it fills. */
function rendered(id: string, colour: string) {
  const key = `${id} ${colour}`;
  const found = drawn.get(key);
  if (found) return found;
  const image = new Resvg(svg(id).replaceAll("currentColor", colour), {
    fitTo: { mode: "width", value: fine },
    font: { loadSystemFonts: false },
  }).render();
  const { pixels } = image;
  let [left, top, right, bottom] = [fine, fine, 0, 0];
  for (let y = 0; y < image.height; y++) {
    for (let x = 0; x < fine; x++) {
      if (pixels[(y * fine + x) * 4 + 3] < 128) continue;
      left = Math.min(left, x);
      right = Math.max(right, x + 1);
      top = Math.min(top, y);
      bottom = Math.max(bottom, y + 1);
    }
  }
  const box = { pixels, left, top, width: right - left, height: bottom - top };
  drawn.set(key, box);
  return box;
}

export interface IconOptions {
  /** The longer side, without the outline; the cell's side less two when left out. */
  fit?: number;
  /** Icons look to the left; so does everything that faces nowhere. */
  flip?: boolean;
  /** Where it stands in its cell: on the ground, or in the middle. */
  stand?: "ground" | "middle";
  /** For the sets of one colour. */
  colour?: Colour;
  /** Whether the right and lower rim lie in shadow. */
  shade?: boolean;
  /** How much a dark pixel counts more than a light one: eyes and stripes survive. */
  detail?: number;
}

/** How many looks a pixel takes at the fine picture, each way. */
const looks = 7;

/**
 * An icon from a package as pixel art: fitted into the cell, each pixel the palette's colour that fills most of
 * it, and the outline around it. `icon("twemoji:rat", 24)`.
 */
export function icon(id: string, cell: number, options: IconOptions = {}): Raster {
  const { fit = cell - 2, flip, stand = "middle", colour = ink, detail = 1.6, shade = true } = options;
  const { pixels, ...box } = rendered(id, `#${(colour & 0xffffff).toString(16).padStart(6, "0")}`);
  const scale = fit / Math.max(box.width, box.height);
  const width = Math.max(1, Math.round(box.width * scale));
  const height = Math.max(1, Math.round(box.height * scale));

  const small = new Raster(width, height).paint((x, y) => {
    const votes = new Map<Colour, number>();
    for (let n = 0; n < looks * looks; n++) {
      const fx = Math.floor(box.left + ((x + ((n % looks) + 0.5) / looks) * box.width) / width);
      const fy = Math.floor(box.top + ((y + (Math.floor(n / looks) + 0.5) / looks) * box.height) / height);
      const at = (fy * fine + fx) * 4;
      if (pixels[at + 3] < 128) {
        votes.set(0, (votes.get(0) ?? 0) + 1);
        continue;
      }
      const [r, g, b] = [pixels[at], pixels[at + 1], pixels[at + 2]];
      const vote = matched(((r << 16) | (g << 8) | b) >>> 0);
      votes.set(vote, (votes.get(vote) ?? 0) + (r + g + b < 260 ? detail : 1));
    }
    const empty = votes.get(0) ?? 0;
    if (empty > (looks * looks) / 2) return 0;
    votes.delete(0);
    return [...votes].reduce((a, b) => (b[1] > a[1] ? b : a))[0];
  });

  if (shade) shaded(small);
  const left = Math.floor((cell - width) / 2);
  const top = stand === "ground" ? cell - 1 - height : Math.floor((cell - height) / 2);
  return outline(new Raster(cell).draw(flip ? small.flip() : small, left, top));
}
