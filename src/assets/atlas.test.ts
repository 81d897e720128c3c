import { expect, it } from "vitest";
import { creatures } from "../data/creatures";
import { herosub } from "../data/herosub";
import { npcs } from "../data/npcs";
import { stuff } from "../data/stuff";
import { terrain } from "../data/terrain";
import { trapdata } from "../data/trapdata";
import { spellMap, spellScrollMap } from "../logic/item/spellLooks";
import { Quest } from "../logic/quest/quest";
import { type AtlasCell, atlas } from ".";

/** Rows of the data tables that have no picture of their own. */
const bare = new Set(["hero", "npc"]);

type Pictured = { image?: string; imageArray?: string[]; revealImage?: string };
const pictures = (type: string, { image, imageArray, revealImage }: Pictured) => [
  ...(imageArray ?? [image ?? type]),
  ...(revealImage ? [revealImage] : []),
];
const picturesOf = (table: Record<string, Pictured>) =>
  Object.entries(table).flatMap(([type, row]) => (bare.has(type) ? [] : pictures(type, row)));

/** Hero classes that have pictures of their own. The animal forms (`special`) use the pictures of the animals. */
const classes = Object.entries(herosub)
  .filter(([, { special }]) => !special)
  .map(([type, { flight }]) => ({ name: type === "human" ? "hero" : `hero_${type}`, flight }));

const numbers = (stem: string, count: number) => Array.from({ length: count }, (_, n) => `${stem}${n + 1}`);
const directions = ["north", "south", "east", "west"];
const steps = (...poses: string[]) => directions.flatMap((side) => poses.map((pose) => `${side}_${pose}`));

it.each<[what: string, names: string[]]>([
  ["creature", picturesOf(creatures)],
  ["item", picturesOf(stuff)],
  ["person", picturesOf(npcs)],
  ["type of terrain", picturesOf(terrain)],
  ["trap", Object.keys(trapdata)],
  [
    "building",
    Object.entries(terrain).flatMap(([type, row]) =>
      row.asDecoration ? (row.decorationArray ?? [`${type}_decoration`]) : [],
    ),
  ],
  ["hero class", classes.map(({ name }) => name)],
  [
    "person that a quest can choose at random",
    [
      ...Quest.boyGraphics,
      ...Quest.girlGraphics,
      ...Quest.boyGraphicsExtended,
      ...Quest.girlGraphicsExtended,
    ],
  ],
  ["spell", Object.values(spellMap).flatMap(({ icon, big }) => [icon, ...(big ? [big.animation] : [])])],
  ["spell scroll", Object.values(spellScrollMap).flat()],
  [
    "attack animation",
    [...Object.values(creatures), ...Object.values(stuff), { attackAnimation: "slash_simple" }].flatMap(
      ({ attackAnimation }) => (attackAnimation ? `attackAnimation_${attackAnimation}` : []),
    ),
  ],
  [
    "icon that stands for resting, struggling or coins",
    [...numbers("zzz", 3), ...numbers("struggle", 2), ...numbers("coin", 3)],
  ],
  ["stairs icon", ["downstairs", "upstairs"].flatMap((to) => [...numbers(to, 3), `${to}3plus`, `${to}Out`])],
  [
    "inventory slot",
    ["misc", "weapon", "armour", "accessory", "scroll", "coin"].map((kind) => `${kind}_slot`),
  ],
  ["newspaper page", numbers("newspaper_spell_", 5)],
  ["construction stage of the castle", numbers("castle_stage_", 50)],
])("the sprite atlas has a picture for every %s", (_, names) => {
  expect(names.length).toBeGreaterThan(0);
  expect(names.filter((name) => !atlas[name])).toEqual([]);
});

const statesOf = (table: Record<string, Pictured & { animations?: string[]; state?: string | string[] }>) =>
  Object.entries(table).flatMap(([type, row]): [string, string[]][] => {
    const states = [...(row.animations ?? []), ...[row.state ?? []].flat()];
    return states.length ? pictures(type, row).map((name) => [name, states]) : [];
  });

it("every sprite has all states that the data tables and the game rules use", () => {
  const asked: [name: string, states: string[]][] = [
    ...statesOf(creatures),
    ...statesOf(npcs),
    ...Object.entries(creatures).flatMap(([type, row]): [string, string[]][] =>
      row.flight ? pictures(type, row).map((name) => [name, ["fly_up", "fly_down", "flying"]]) : [],
    ),
    ...classes.map(({ name, flight }): [string, string[]] => [
      name,
      steps("still", "walk", "attack1", "attack2", ...(flight ? ["fly", "fly_attack1", "fly_attack4"] : [])),
    ]),
    ["hero_monk", steps("bow", "punch", "kick")],
    ["cloud_top", steps("fly")],
    ["submerged", ["sub_ripple"]],
  ];
  const missing = asked.flatMap(([name, states]) =>
    states.filter((state) => !atlas[name]?.states[state]).map((state) => `${name} ${state}`),
  );
  expect(missing).toEqual([]);
});

it("animations use only pictures that exist, and the default state of every sprite exists", () => {
  const wrong = Object.entries(atlas).flatMap(([name, { states, defaultState }]) => {
    const frames = Object.values(states).flatMap((state) => (Array.isArray(state) ? state : []));
    return [
      ...frames.filter((frame) => !states[frame] || Array.isArray(states[frame])),
      ...(states[defaultState] ? [] : [defaultState]),
    ].map((state) => `${name} ${state}`);
  });
  expect(wrong).toEqual([]);
});

/** Half icons lie inside their whole icon, and some sprites share a cell. No other pictures may overlap. */
it("pictures don't overlap on their sprite sheet", () => {
  type Box = AtlasCell & { right: number; bottom: number; name: string };
  const sheets: Record<string, Record<string, Box>> = {};
  for (const [name, { imageURL, imageWidth, imageHeight, states }] of Object.entries(atlas)) {
    for (const cell of Object.values(states)) {
      if (Array.isArray(cell)) continue;
      const box = { ...cell, right: cell.x + imageWidth, bottom: cell.y + imageHeight, name };
      sheets[imageURL] ??= {};
      sheets[imageURL][`${box.x} ${box.y} ${box.right} ${box.bottom}`] = box;
    }
  }
  const holds = (a: Box, b: Box) => a.x <= b.x && a.y <= b.y && a.right >= b.right && a.bottom >= b.bottom;
  const meets = (a: Box, b: Box) => a.x < b.right && b.x < a.right && a.y < b.bottom && b.y < a.bottom;
  const clashes = Object.values(sheets).flatMap((sheet) => {
    const boxes = Object.values(sheet);
    return boxes.flatMap((a, n) =>
      boxes
        .slice(n + 1)
        .filter((b) => meets(a, b) && !holds(a, b) && !holds(b, a))
        .map((b) => `${a.name} and ${b.name}`),
    );
  });
  expect(clashes).toEqual([]);
});

it("the sprite `mirror` is on the sprite sheet for items, and `hero_selkie` is the same sprite as `hero_lady`", () => {
  expect(atlas.mirror.imageURL).toBe("assets/formatted_items.png");
  expect(atlas.hero_selkie).toBe(atlas.hero_lady);
});
