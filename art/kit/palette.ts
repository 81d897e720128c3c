/**
 * The colours of the pictures. Each ramp holds one colour in five shades, from dark to light. Shadows lean to
 * violet and lights to yellow, as in afternoon sun.
 */
const ramps = {
  stone: [0x313847, 0x555f70, 0x828d9c, 0xb2bcc6, 0xe3e8ec],
  earth: [0x3b2230, 0x623639, 0x8f553f, 0xba7e4f, 0xdfae77],
  sand: [0x8a6347, 0xb98d5c, 0xdcba7a, 0xf1da9e, 0xfbf1c9],
  skin: [0x8b4a42, 0xc17557, 0xe8a37c, 0xf8cba2, 0xffe6c9],
  red: [0x561a35, 0x90253f, 0xcc3b45, 0xec6b58, 0xffa78a],
  gold: [0x82391f, 0xc56328, 0xee9632, 0xfcc750, 0xfff19c],
  lime: [0x2b5a38, 0x4b8a3f, 0x7db648, 0xaed75c, 0xdcf18c],
  grass: [0x2a5f48, 0x3d8350, 0x5aa457, 0x7fc063, 0xabd97a],
  forest: [0x14323b, 0x1c4c47, 0x286a50, 0x3c8a57, 0x62ab61],
  teal: [0x17414f, 0x1f6a78, 0x37a09f, 0x7ad6c4, 0xcdf6e6],
  blue: [0x21265a, 0x2d4796, 0x3b75cb, 0x66abec, 0xb0ddfa],
  purple: [0x341c55, 0x5c3187, 0x9152ba, 0xc286de, 0xe9c2f3],
  pink: [0x6f2353, 0xb13974, 0xe46496, 0xf79fbc, 0xffd5df],
} as const;

export type Ramp = keyof typeof ramps;
/** A colour as 0xAARRGGBB. 0 is fully transparent. */
export type Colour = number;

const opaque = (rgb: number): Colour => (0xff000000 | rgb) >>> 0;

/** `c.red[2]` is red in normal light, `c.red[0]` its deepest shadow, and `c.red[4]` its brightest spot. */
export const c = Object.fromEntries(
  Object.entries(ramps).map(([name, shades]) => [name, shades.map(opaque)]),
) as Record<Ramp, Colour[]>;

/** The colour of outlines and pupils. No ramp has a darker colour. */
export const ink = opaque(0x1c1528);
export const white = opaque(0xffffff);

const place = new Map<Colour, [shades: Colour[], shade: number]>();
for (const shades of Object.values(c))
  for (const [shade, colour] of shades.entries()) place.set(colour, [shades, shade]);

/** Returns the colour `steps` shades lighter in its ramp, or darker if `steps` is negative. */
export function lit(colour: Colour, steps: number): Colour {
  const found = place.get(colour);
  if (!found) return colour;
  const [shades, shade] = found;
  return shades[Math.max(0, Math.min(shades.length - 1, shade + steps))];
}

/** Returns the same shade in another ramp, or `steps` shades lighter. */
export function dyed(colour: Colour, ramp: Ramp, steps = 0): Colour {
  const shade = place.get(colour)?.[1];
  return shade === undefined ? colour : lit(c[ramp][shade], steps);
}

export const rampOf = (colour: Colour): Ramp | undefined =>
  (Object.keys(c) as Ramp[]).find((ramp) => c[ramp].includes(colour));

export const glass = (colour: Colour, alpha: number): Colour =>
  ((Math.round(alpha * 255) << 24) | (colour & 0xffffff)) >>> 0;

/**
 * Returns the colour halfway between two others. Use it for the ground and the sky, which need less contrast than the
 * things in front of them.
 */
export function between(one: Colour, other: Colour): Colour {
  const middle = (bits: number) => ((((one >>> bits) & 255) + ((other >>> bits) & 255)) >> 1) << bits;
  return opaque(middle(16) | middle(8) | middle(0));
}
