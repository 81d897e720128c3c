import { expect, test } from "vitest";
import type { MapName } from "../../data/maps";
import type { ItemName } from "../../data/stuff";
import { Pos } from "../core/pos";
import { Item } from "../item/item";
import { Npc } from "../soul/npc";
import { Soul } from "../soul/soul";
import { alter, put } from "../testing/fixture";
import { watch } from "../testing/watch";

test("a snapshot of the view contains only explored squares, each with its item and only the first of its souls", () => {
  const { log, hero, map } = watch({ rows: ["...", "...", "..."] });
  map.getTile(new Pos(0, 0))!.visible = false;
  const [rat, cat] = (["rat", "cat"] as const).map((type) => put(new Soul(type, map), map, 1, 2));
  const bone = new Item("bone", map);
  map.getTile(new Pos(1, 2))!.item = bone;
  expect(cat.id).toBeGreaterThan(rat.id);

  const window = log.snapshot();
  expect([window[-1][-1], window[-2][0], window[2][2]]).toEqual([undefined, undefined, undefined]);
  expect(window[0][1]).toMatchObject({
    mapId: map.id,
    pos: new Pos(1, 2),
    soul: { name: "rat", unique: rat.id, hidden: false },
    item: { name: "bone", unique: bone.id },
    terrain_N: { name: "grass_N" },
  });
  expect(window[0][0]?.soul?.unique).toBe(hero.id);
});

test("only an observant hero sees a hidden trap", () => {
  const { log, hero, map } = watch();
  const square = hero.pos.newOffset(2, 0);
  map.getTile(square)!.addTrap("hole");
  expect(log.tileSnap(map, square)).not.toHaveProperty("trap");
  alter(hero, { observant: 1 });
  expect(log.tileSnap(map, square)?.trap).toEqual({ name: "hole", hidden: true, alpha: 0.7 });
});

test.each<[string, string, MapName, boolean, string?, string?]>([
  ["ripples around a hero in water", "~", "map_farwander", false, "half_water_bottom", "farwander_ripple"],
  [
    "no ripples around a hero in water if `skipProps` is set",
    "~",
    "map_farwander",
    true,
    undefined,
    undefined,
  ],
  ["no ripples around a hero on land", ".", "map_farwander", false, undefined, undefined],
])("a snapshot of a square shows %s", (_, letter, type, skip, name, state) => {
  const { log, hero, map } = watch({ rows: [letter], type });
  const low = log.tileSnap(map, hero.pos, skip)?.soulprop_low;
  expect([low?.name, low?.state]).toEqual([name, state]);
});

test("indoors, the terrain of a square is drawn as one whole picture and not as four pieces", () => {
  const { log, hero, map } = watch({ type: "map_hut" });
  const snap = log.tileSnap(map, hero.pos);
  expect(snap?.terrain_N).toBe(map.getTile(hero.pos)?.getImage());
  expect(snap?.terrain_S).toBe(snap?.terrain_N);
});

test("the world map swaps rows and columns, and always includes the entrance and all marked squares", () => {
  const { log, hero, map } = watch({ rows: ["....", "...."] });
  for (const pos of map.getAllPos()) map.getTile(pos)!.visible = pos.x === 1 && pos.y > 1;
  const marked = new Pos(0, 3);
  map.compass.addPoint("quest", { pos: marked, colour: "#FF0000", class: "quest" });
  const { data, edges, centerPos, heroImage } = log.worldMap(map, hero.pos);
  expect(data.map(({ pos, visible }) => [pos.x, pos.y, visible])).toEqual([
    [3, 0, false],
    [2, 1, true],
    [3, 1, true],
  ]);
  expect(edges).toEqual({ xMin: 0, xMax: 3, yMin: 0, yMax: 1 });
  expect(centerPos).toEqual(hero.pos.newMirror());
  expect(heroImage).toBe("hero");
  expect(data[1]).toMatchObject({ image: "grass", tileTutorial: { type: "help", terrain: "local" } });
});

test("the list of things in view leaves out furniture and people, and has one position for each type", () => {
  const { log, hero, map } = watch();
  const lay = (type: ItemName, x: number, y: number) => {
    map.getTile(new Pos(x, y))!.item = new Item(type, map);
  };
  lay("bone", 3, 3);
  lay("meat", 3, 4);
  lay("bone", 5, 5);
  lay("chest", 5, 4);
  put(new Soul("rat", map), map, 4, 5);
  put(new Soul("table", map), map, 4, 6);
  put(new Npc("gatekeeper", map), map, 6, 4);
  const sighting = log.seeingThings(true);
  expect(sighting).toEqual([{ bone: new Pos(5, 5), meat: new Pos(3, 4) }, { rat: new Pos(4, 5) }]);
  expect(Object.keys(sighting[0])).toEqual(["bone", "meat"]);
  expect([hero.itemSeen, hero.beastSeen]).toEqual([{ bone: 1, meat: 1 }, { rat: 1 }]);

  hero.hallucinate = true;
  hero.itemSeen = {};
  expect(log.seeingThings(true)).toEqual([{}, {}]);
  expect(hero.itemSeen).toEqual({});
});
