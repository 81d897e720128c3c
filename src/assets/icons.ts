/*
 * Builds the table of small icons, with their half icons and rings, from positions on two sheets.
 * The rows become full icons in `whole`, and `hallucinate` is added to it separately because it
 * has several pictures. Only then can the exported table be built, since the half icons are cut
 * from entries that `whole` already holds.
 */
import { type Atlas, type AtlasEntry, type AtlasStates, cells, numbered, shift, sprites } from "./entry";

const icon = sprites("formatted_icons", 16, 16, "misc");
const half = sprites("formatted_icons", 8, 16, "misc");
const ring = sprites("formatted_icons", 20, 20, "action");
const shining = sprites("misc_sheet", 20, 20, "misc");

/**
 * The rows of the sheet: the column of the first icon, the top edge in pixels, and the names. A dot skips a cell.
 */
const rows: [column: number, y: number, names: string][] = [
  [0, 1, "heart attack defense pierce exposure poison water_bubble air_bubble aware question stunned zzz"],
  [0, 18, "fire frozen_2 tame time water_icon air_icon chilled angry confused . change nature"],
  [0, 35, "protect emptyHeart . sad . music_note"],
  [2, 52, "happy . skull . . . zzz1 zzz2 zzz3 ticket"],
  [0, 69, "struggle1 struggle2"],
  [4, 69, "weapon_slot armour_slot accessory_slot scroll_slot misc_slot generic_slot coin_slot tool_slot"],
  [0, 85, "downstairs1 downstairs2 downstairs3 downstairs3plus upstairs1 upstairs2 upstairs3 upstairs3plus"],
  [8, 85, "upstairsOut upstairsEscape exitDoor exitMap"],
  [0, 102, "downstairsOut . . . . . . . . exitStairs exitDoorDull exitMapDull"],
  [8, 120, "questIcon crossedSwords"],
  [
    2,
    137,
    "eat_action read_action swap_action drop_action take_action use_action back_action . . reject_action",
  ],
  [4, 171, "extra_heart baby bronze_star silver_star gold_star"],
];

const actions = ["questIcon", "crossedSwords", "ticket"];
const kind = (name: string) =>
  name.endsWith("_slot") ? "slot" : name.endsWith("_action") || actions.includes(name) ? "action" : "misc";

/**
 * Icons are 16 pixels wide with 1 pixel between them, so the left edge is 1 + 17 * column:
 * `defense` in column 2 starts at x 35. Dots are removed only after the columns are numbered, so
 * that they still push later names to the right. `type` comes after the spread so that `kind` has
 * the last word.
 */
const whole: Atlas = Object.fromEntries(
  rows.flatMap(([first, y, names]) =>
    names
      .split(" ")
      .map((name, column) => [
        name,
        { ...icon({ idle: { x: 1 + 17 * (first + column), y } }), type: kind(name) },
      ])
      .filter(([name]) => name !== "."),
  ),
);

const swirls = numbered("idle_", 1, 4);
whole.hallucinate = icon(
  { idle: swirls, ...cells(swirls, (n) => ({ x: 1 + 17 * (7 + n), y: 35 })) },
  "idle_1",
);

/**
 * Returns the left half (`dx` 0) or the right half (`dx` 8) of an icon. Meters need both because they also count half
 * points.
 */
function halfOf({ states, defaultState }: AtlasEntry, dx: number): AtlasEntry {
  const cut: AtlasStates = {};
  // A list holds names of other states, which are cut themselves, so it stays as it is. Only cells
  // move.
  for (const [name, state] of Object.entries(states))
    cut[name] = Array.isArray(state) ? state : shift(state, dx);
  return half(cut, defaultState);
}

/**
 * Each name here and in `lefts` must be a key of `whole`, or `halfOf` throws while the module
 * loads.
 */
const pairs =
  "heart emptyHeart extra_heart protect attack defense pierce poison hallucinate angry confused air_bubble air_icon";
const lefts = "aware fire frozen_2 question sad stunned tame time water_bubble water_icon zzz";

const glimmers = numbered("glimmer_", 1, 10);
/**
 * The resting picture is at x 1, and the glimmer frames follow every 21 pixels: 22, 43, 64 and so
 * on.
 */
const shiningRing = (y: number) =>
  shining(
    { still: { x: 1, y }, ...cells(glimmers, (n) => ({ x: 22 + 21 * n, y })), glimmer: glimmers },
    "still",
  );

export const atlas_icons: Atlas = {
  ...whole,
  healing: half({ idle: { x: 154, y: 18 } }),
  /** The same picture as `upstairsOut`. It has its own name because its help text differs. */
  upstairsOutQuestDone: whole.upstairsOut,
  ...Object.fromEntries(
    `${pairs} ${lefts}`.split(" ").map((name) => [`${name}_left`, halfOf(whole[name], 0)]),
  ),
  ...Object.fromEntries(pairs.split(" ").map((name) => [`${name}_right`, halfOf(whole[name], 8)])),
  grey_ring: ring({ idle: { x: 1, y: 187 } }),
  blue_ring: ring({ idle: { x: 22, y: 187 } }),
  gold_ring: shiningRing(502),
  green_ring: shiningRing(523),
};
