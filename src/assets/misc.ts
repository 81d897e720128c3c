/*
 * Builds the table of interface parts and of things drawn along with the hero, mostly from one
 * sheet, with others for links, frames and backgrounds. Many lists of names are paired with
 * positions by their order: the index of a name goes into a function made by `block`, which
 * returns the cell. Reordering such a list therefore gives names the wrong pictures. A state holds
 * either a cell or a list of other state names that form an animation, and the second argument of
 * a sprite call names the default state.
 */
import { type Atlas, type AtlasCell, type AtlasStates, cells, numbered, sprites } from "./entry";

const ui = (width: number, height = width) => sprites("misc_sheet", width, height, "ui");

/**
 * Returns a function that finds the cells of a block. They lie side by side, starting at the top left corner, with
 * `perRow` cells in a row.
 */
const block =
  (x: number, y: number, width: number, height = width, perRow = Number.POSITIVE_INFINITY) =>
  (n: number): AtlasCell => ({ x: x + width * (n % perRow), y: y + height * Math.floor(n / perRow) });

/** Creates one sprite for each name. Each has a single picture. */
const singles = (names: string, at: (n: number) => AtlasCell, size: number): Atlas =>
  Object.fromEntries(names.split(" ").map((name, n) => [name, ui(size)({ idle: at(n) })]));

const links = sprites("SocialMediaIcon-SpriteSheet", 24, 24, "ui");
const frame = sprites("golden_slim", 168, 253, "frame");
const band = sprites("bg_fades", 64, 64, "bg");
const nightSky = sprites("bg_fades", 176, 80, "bg");
const nightClouds = sprites("bg_fades", 256, 20, "bg");
const nightWide = sprites("bg_fades", 256, 250, "bg");
const nightMoon = sprites("bg_fades", 34, 34, "bg");

/**
 * The compasses have eight points per row, so `S`, at index 8, starts the second row: x 0, y 219
 * for the big one.
 */
const points = "N NNE NE ENE E ESE SE SSE S SSW SW WSW W WNW NW NNW".split(" ");
const colours = "red pink gray dark_blue sky_blue cyan orange purple green".split(" ");
const metals = ["bronze", "silver", "gold", "diamond"];

/**
 * Cells 0 to 8 form a square of three by three with `empty` in the middle, at index 4. The bottom
 * row starts at index 6, which is x 224, y 256.
 */
const fogSides = block(224, 192, 32, 32, 3);
const fogPieces = block(192, 0, 32, 32, 4);

/**
 * All six pictures lie in one row, because `block` without `perRow` uses infinity: n % Infinity is
 * n, and n / Infinity is 0. So `underworld1`, at index 3, is at x 96.
 */
function ripples(y: number): AtlasStates {
  // Picture 2 comes again after 3, so that the water goes back in steps instead of jumping from 3
  // to 1.
  const list = (water: string) => [`${water}1`, `${water}2`, `${water}3`, `${water}2`];
  return {
    ...cells([...numbered("farwander", 1, 3), ...numbered("underworld", 1, 3)], block(0, y, 32)),
    farwander_ripple: list("farwander"),
    underworld_ripple: list("underworld"),
  };
}

/** The states of the cloud that carries the hero. Each direction has its own column on the sheet. */
function clouds(x: number): AtlasStates {
  // This is the same cell as `south_fly1`.
  const states: AtlasStates = { south_still: { x, y: 64 } };
  ["south", "north", "west", "east"].forEach((direction, column) => {
    const fly = numbered(`${direction}_fly`, 1, 3);
    // With one cell per row, the frames go down the column. For `clouds(128)`, the west frames are
    // at x 192 and y 64, 96 and 128.
    Object.assign(states, cells(fly, block(x + 32 * column, 64, 32, 32, 1)));
    states[`${direction}_fly`] = [fly[0], fly[1], fly[0], fly[2]];
  });
  return states;
}

/**
 * The states of a medal. Each metal has its own column on the sheet: the medal at rest, then the frames of its glint.
 */
function sheens(): AtlasStates {
  const states: AtlasStates = {};
  metals.forEach((metal, column) => {
    const glint = numbered(`${metal}_sheen_`, 1, 12);
    Object.assign(states, cells([`${metal}_idle`, ...glint], block(30 * column, 544, 25, 26, 1)));
    // The ten entries for the medal at rest make a pause after the twelve glint frames before the
    // glint can start again.
    states[`${metal}_sheen`] = [...glint, ...Array(10).fill(`${metal}_idle`)];
  });
  return states;
}

/**
 * The cells are kept in constants because the table lists red twice, under a colour name and under
 * a hex code.
 */
const [redBit, greyBit, pinkBit, purpleBit] = [0, 1, 2, 3].map(block(0, 327, 27));
const [redHere, pinkHere, purpleHere] = [0, 1, 2].map(block(108, 327, 36));

const portraits = block(0, 414, 13, 13, 10);
/**
 * These 36 names fill portrait cells 0 to 35. The difficulties start at 36 and the medal frames at
 * 41, so both offsets have to grow if a hero is added. Ten cells fit in a row: `normal`, at 36, is
 * at x 78, y 453.
 */
const heroes =
  "human_girl human_boy assassin barbarian centaur cleric druid dwarf elf fairy garuda giant gnome halfling jester " +
  "leprechaun mermaid monk naga orc paladin pirate ranger samurai selkie shepherd sorcerer thief thug tourist troll " +
  "vampire werewolf witch wizard zombie";
const difficulties = "normal easy hard expert impossible".split(" ");

const bubbles = "bubble_1_back bubble_1_front bubble_2_back bubble_2_front bubble_rb_back bubble_rb_front";
const schemes = "1-bit_white easter_yellow aquaween_blue menace_red pinkpunk_mix crt_mix";

/**
 * Parts of the screen such as buttons, frames and meters, and things that are drawn with the hero, such as clouds.
 */
export const atlas_misc: Atlas = {
  ...Object.fromEntries(
    "twitter reddit android youtube discord googlePlayGames"
      .split(" ")
      .map((name, n) => [name, links({ idle: { x: 24 * n, y: 0 } })]),
  ),

  levelmeter_base: ui(160, 32)({ idle: { x: 320, y: 0 } }),
  levelmeter: ui(160, 32)(cells(colours, block(320, 32, 160, 32, 1)), "red"),
  ...singles("highlight highlight_drop highlight_swap arrow drop", block(0, 397, 16), 16),
  ...singles("pointer_up pointer_left pointer_right", block(80, 397, 16), 16),
  pointer_down: ui(16)({ down: { x: 128, y: 397 } }, "down"),
  quest_compass_sample: ui(24)({ NW: { x: 96, y: 160 } }, "NW"),
  ...singles("dialogue_circle dialogue_circle_black", block(256, 128, 32), 32),
  dialogue_square2: ui(34)({ idle: { x: 280, y: 300 } }),

  fade: ui(32)(
    {
      ...cells(["fade_corner1", "fade_side1", "fade_corner2", "fade_side2", "empty", "fade_side4"], fogSides),
      ...cells(["fade_corner3", "fade_side3", "fade_corner4"], (n) => fogSides(6 + n)),
      ...cells([...numbered("fade_u", 1, 4), "fade_=", "fade_ii", "fade_o"], fogPieces),
      ...cells(
        ["nw", "ne", "sw", "se"].map((corner) => `fade_stub_${corner}`),
        block(256, 64, 32, 32, 2),
      ),
    },
    "empty",
  ),

  compass_big: ui(27)(cells(points, block(0, 192, 27, 27, 8)), "N"),
  compass_mid: ui(27)(cells(points, block(0, 246, 27, 27, 8)), "N"),
  colour_bit_big: ui(27)({ red: redBit, "#FF0000": redBit }, "red"),
  colour_bit_small: ui(27)({ dark_grey: greyBit, "#FF8080": pinkBit, "#800080": purpleBit }, "dark_grey"),
  compass_here: ui(36)(
    { red: redHere, "#FF0000": redHere, "#FF8080": pinkHere, "#800080": purpleHere },
    "red",
  ),

  ...singles(
    "back_button world_button menu_button zoomin_button zoomout_button zoomingrey_button zoomoutgrey_button speech_bubble",
    block(0, 300, 27),
    27,
  ),
  big_rosary: ui(55, 59)({ idle: { x: 224, y: 300 } }),

  bg_light_fadedown: band({ idle: { x: 66, y: 1 } }),
  bg_light_fadeup: band({ idle: { x: 131, y: 1 } }),
  night_sky: nightSky({ above: { x: 1, y: 66 }, below: { x: 178, y: 66 } }, "above"),
  night_clouds: nightClouds({ idle: { x: 1, y: 147 } }),
  night_wide: nightWide({ idle: { x: 1, y: 168 } }),
  night_moon: nightMoon({ idle: { x: 258, y: 168 } }),
  ...Object.fromEntries(
    schemes.split(" ").map((scheme, n) => [`frame_${scheme}`, frame({ idle: { x: 168 * n, y: 0 } })]),
  ),

  half_water_bottom: ui(32)(ripples(0), "farwander1"),
  half_water_top: ui(32)(ripples(32), "farwander1"),
  submerged: ui(24)(
    { ...cells(numbered("sub", 1, 3), block(0, 160, 32)), sub_ripple: numbered("sub", 1, 3) },
    "sub1",
  ),
  cloud_bottom: ui(32)(clouds(0), "south_still"),
  cloud_top: ui(32)(clouds(128), "south_still"),

  medal_small: ui(25)(sheens(), "bronze_idle"),
  medal_big: ui(33)(
    cells(
      metals.map((metal) => `${metal}_idle`),
      block(0, 363, 33),
    ),
    "bronze_idle",
  ),
  medal_tiny: ui(9)(cells(["bronze", "silver"], block(133, 364, 10)), "bronze"),
  portrait_frame: ui(12)(
    cells(metals, (n) => portraits(41 + n)),
    "bronze",
  ),
  hero_portrait: ui(12)(cells(heroes.split(" "), portraits), "human_girl"),
  difficulty_portrait: ui(12)(
    cells(difficulties, (n) => portraits(36 + n)),
    "normal",
  ),
  question_naked: ui(12, 14)({ idle: { x: 150, y: 397 } }),

  ...Object.fromEntries(
    bubbles.split(" ").map((name, row) => {
      // Each name has its own row, 38 pixels below the last: `bubble_2_front`, the fourth, is at y
      // 658.
      const frames = cells(numbered("f", 0, 4), block(130, 544 + 38 * row, 38));
      return [name, ui(38)({ idle: frames.f0, ...frames })];
    }),
  ),
};
