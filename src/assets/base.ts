import { type Atlas, type AtlasEntry, cells, grid, numbered, sprites } from "./entry";

const tile = grid(32);
const trap = sprites("formatted_tiles", 32, 32, "trap");
const decoration = sprites("formatted_tiles", 32, 32, "decoration");

const heart = sprites("misc_sheet", 8, 16, "misc");
const fadingHeart = (y: number, defaultState: string, frames: number): AtlasEntry =>
  heart(
    {
      ...cells(numbered("heart0", 1, 6), (n) => ({ x: 330 + 16 * n, y })),
      fade: numbered("heart0", 1, frames),
    },
    defaultState,
  );

/** How the animation of a big spell ends: with a frame of its own, or with the frame that it began with. */
type Ending = "own" | "closing";

/**
 * Returns the states of a big spell's animation. Its frames lie on the sheet in rows of six: "f1", "f2" and so on,
 * and "f0" at the end. At rest the spell shows "f0" or, if `rest` is 1, the cell after it.
 */
function explosion(
  column: number,
  top: number,
  height: number,
  last: number,
  ending: Ending = "own",
  rest = 0,
) {
  const at = (index: number) => ({
    x: 96 * (6 * column + (index % 6)),
    y: top + height * Math.floor(index / 6),
  });
  const drawn = ending === "closing" ? last - 1 : last;
  const first = at(drawn);
  return {
    idle: at(drawn + rest),
    f0: first,
    ...cells(numbered("f", 1, drawn), at),
    ...(ending === "closing" && { [`f${last}`]: first }),
    exploding: numbered("f", 0, last),
  };
}

const spell = sprites("condensed_spells", 96, 96, "spell");
const front = sprites("condensed_spells", 96, 103, "spell");

/** The newspaper's front page stays for a moment (frame 27) before it flies away. */
const headline = [...numbered("f", 0, 27), "f27", "f27", ...numbered("f", 28, 36)];

export const atlas_base: Atlas = {
  hole: trap({ idle: tile(1, 14) }),
  spike_pit: trap({ idle: tile(2, 14) }),
  spike_pit_poison: trap({ idle: tile(3, 14) }),
  web: trap({ idle: tile(0, 14) }),
  spike_trap: trap({ idle: tile(8, 14) }),

  frozen: sprites("frozen", 32, 32, "misc")({ idle: { x: 0, y: 0 } }),
  rug: decoration({ idle: tile(6, 14) }),

  fade_heart: fadingHeart(497, "heart01", 6),
  fade_half_heart: fadingHeart(443, "heart06", 6),
  fade_heart_half: fadingHeart(470, "heart05", 5),

  water_spell: spell(explosion(0, 0, 96, 45)),
  fire_spell: spell(explosion(1, 0, 96, 37)),
  heal_spell: spell(explosion(2, 0, 96, 51, "closing")),
  wind_spell: spell(explosion(3, 0, 96, 37, "closing")),
  confuse_spell: spell(explosion(4, 0, 96, 37, "closing")),
  nature_spell: spell(explosion(0, 864, 96, 37, "closing")),
  ice_spell: spell({ ...explosion(1, 864, 96, 36), exploding: numbered("f", 1, 36) }),
  time_spell: spell(explosion(2, 864, 96, 41, "own", 1)),
  sleep_spell: spell(explosion(3, 864, 96, 35, "own", 1)),
  death_spell: spell(explosion(4, 864, 96, 36)),

  ...Object.fromEntries(
    numbered("newspaper_spell_", 1, 5).map((name, column) => [
      name,
      front({ ...explosion(column, 1632, 103, 36), exploding: headline }),
    ]),
  ),

  fireworks_show: sprites(
    "fireworks_sheet",
    64,
    48,
    "misc",
  )({
    idle: { x: 0, y: 0 },
    ...cells(numbered("fireworking_", 1, 35), (n) => grid(64, 48)(n % 5, Math.floor(n / 5))),
    fireworking: numbered("fireworking_", 1, 35),
  }),
};
