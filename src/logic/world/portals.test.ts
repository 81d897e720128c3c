import { expect, test } from "vitest";
import type { MapName } from "../../data/maps";
import { origin, Pos } from "../core/pos";
import { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { Plan, type PlanDesc } from "../plan/plan";
import { player, setRun } from "../run";
import type { Soul } from "../soul/soul";
import { type Cast, stage, standIn } from "../testing/stage";
import type { Tile } from "./tile";
import { World } from "./world";

const at = new Pos(3, -4);

/** Starts a game with a map on which one square is planned. */
function land(desc: PlanDesc, plot: Cast["plot"] = {}, type: MapName = "map_farwander", depth?: number) {
  const { prng, logCalls } = stage({ plot });
  const world = new World();
  setRun({ world });
  const plan = new Plan();
  plan.addDesc(at, desc);
  const map = world.createMap(type, plan);
  map.depth = depth;
  return { world, map, prng, logCalls, tile: map.reveal(at) as Tile };
}

test("`plot.firstSee` is called only when a tile is seen for the first time, and a landmark keeps its first compass point", () => {
  const seen: unknown[] = [];
  let done = false;
  const plot: Cast["plot"] = {
    firstSee: (map, pos) => void seen.push(map.getTile(pos)?.visible),
    questDone: (() => done) as never,
  };
  const { map, tile } = land({ tile: "stairs_down" }, plot);
  tile.see();
  const point = map.compass.types["stairs_down3,-4"];
  done = true;
  tile.see();
  expect(seen).toEqual([true]);
  expect(map.compass.types["stairs_down3,-4"]).toBe(point);
  expect(point).toMatchObject({ class: "gatekeeper", icon: "gatekeeper", pos: at });

  map.getTile(origin)?.see(true);
  map.getTile(origin)?.see();
  expect(seen).toHaveLength(1);
  expect(map.compass.types["heaven0,0"].cutscene?.text).toBe("Heaven is here. The place where you began.");
  tile.changeType("tiles", null, { force: true });
  expect(Object.keys(map.compass.types)).toEqual(["heaven0,0"]);
});

test("a landmark that a blind hero finds is shown on the compass with its own picture, not a dark one", () => {
  const { map, tile } = land({ tile: "cave" });
  Object.assign(player, { isBlind: () => true });
  tile.see();
  expect(tile.getImage()).toBe("darker");
  const { icon, cutscene } = map.compass.types["cave3,-4"];
  expect([icon, cutscene?.terrain]).toEqual([expect.stringMatching(/^cave/), expect.stringMatching(/^cave/)]);
});

test("a planned portal creates the map behind it and links both maps, but with `delayInit` only when it is needed", () => {
  const { world, map, tile } = land({ tile: "hut", mapType: "map_underworld" });
  const behind = tile.portal?.map as Habitat;
  expect([behind.type, behind.parent]).toEqual(["map_underworld", map]);
  expect(behind.getTile(origin)?.getPortalTile()).toBe(tile);
  expect(world.getMap(behind.id)).toBe(behind);
  expect([map.getMapPos("map_underworld"), map.getMapCount("map_hut")]).toEqual([[at], 0]);

  const later = land({ tile: "hut", mapType: "map_underworld", delayInit: true });
  expect([later.tile.portal, later.tile.canEnter(standIn<Soul>())]).toEqual([null, "map_underworld"]);
  later.map.initPortal(later.tile);
  expect(later.tile.portal).toBeTruthy();
});

test("the next cave level is created only when the hero takes the stairs, and there is no level below depth 10", () => {
  const options: HabitatOptions[] = [];
  class Shaft extends Plan {
    override init(given: HabitatOptions = {}) {
      options.push(given);
      return new Habitat(this);
    }
  }
  const before = Plan.kinds.map_cave;
  Plan.kinds.map_cave = Shaft;
  const stairs: PlanDesc = { tile: "stairs_down", mapType: "descent", delayInit: true };
  const { map, tile } = land(stairs, {}, "map_cave", 9);
  map.initPortal(tile);
  expect(tile.portal).toBeNull();
  map.initPortal(tile, true);
  expect(tile.portal).toBeTruthy();
  expect(options).toEqual([{ parentMap: map, parentPos: at, depth: 10, aquaticAbove: 0 }]);

  const last = land(stairs, {}, "map_cave", 10);
  last.map.initPortal(last.tile, true);
  expect(last.tile.portal).toBeNull();
  if (before) Plan.kinds.map_cave = before;
  else delete Plan.kinds.map_cave;
});

test("escape stairs lead to a new cave entrance on the open land, and stay unlinked while there is no room for one", () => {
  const { world, map, prng } = land({ tile: "grass" });
  const plan = new Plan();
  plan.addDesc(at, { tile: "stairs_up_heaven", mapType: "origin", delayInit: true });
  const maze = world.createMap("map_labyrinth", plan, { parentMap: map });
  const tile = maze.reveal(at);
  const { busy } = map;
  map.busy = () => true;
  maze.initPortal(tile, true);
  expect(tile.portal).toBeNull();
  map.busy = busy;
  const draws = prng.useCount;
  maze.initPortal(tile, true);
  expect(prng.useCount).toBe(draws + 1);
  const cave = tile.getPortalTile() as Tile;
  expect([cave.type, cave.map, cave.pos.distanceMoves(origin)]).toEqual(["cave", map, 5]);
  expect(cave.getPortalTile()).toBe(tile);
});

test("a planned square gets its planned terrain without a random number, and a plan can't replace the exit of a map", () => {
  const asked: string[] = [];
  const ask = (name: string) => () => void asked.push(name);
  const plot: Cast["plot"] = {
    terrainBoost: ask("boost"),
    terrainOverride: ask("override"),
    revealType: ask("type"),
  };
  const { map, prng } = land({ tile: "field" }, plot);
  expect([asked, prng.useCount]).toEqual([[], -1]);
  map.reveal(new Pos(9, 9));
  expect([asked, prng.useCount]).toEqual([["boost", "override", "type"], 0]);

  const plan = new Plan();
  plan.preGen = true;
  plan.addDesc(origin, { tile: "floor" });
  plan.addDesc(new Pos(0, 1), { tile: "floor" });
  const hut = new World().createMap("map_whale", plan);
  expect([hut.getTile(origin)?.type, hut.getTile(new Pos(0, 1))?.type]).toEqual(["stairs_up", "floor"]);
});

test("when the hero changes maps, the old map is deactivated before the new one is activated", () => {
  stage();
  const world = new World();
  const went: unknown[] = [];
  const [first, second] = (["map_farwander", "map_underworld"] as const).map((type) => world.createMap(type));
  for (const map of [first, second]) {
    map.activate = () => void went.push(["enter", map.type]);
    map.deactivate = (next) => void went.push(["leave", map.type, next?.type]);
  }
  world.setCurrent(first.id);
  world.setCurrent(second.id);
  expect(went).toEqual([
    ["enter", "map_farwander"],
    ["leave", "map_farwander", "map_underworld"],
    ["enter", "map_underworld"],
  ]);
});
