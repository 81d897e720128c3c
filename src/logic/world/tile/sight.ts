import type { MapName } from "../../../data/maps";
import { terrain } from "../../../data/terrain";
import type { CutsceneOverride } from "../../../data/texts/rows";
import {
  colour_cyan,
  colour_orange,
  colour_purple,
  map_cave,
  map_farwander,
  tile_cave,
  tile_closed_door,
  tile_heaven,
  tile_hut,
  tile_inn,
  tile_library,
  tile_open_door,
  tile_shop,
  tile_stairs_down,
  tile_stairs_up,
  tile_stairs_up_heaven,
} from "../../core/constants";
import { origin } from "../../core/pos";
import { nearestEmpty } from "../../core/search";
import { ucfirst } from "../../core/words";
import type { Habitat } from "../../map/habitat";
import { mapExit } from "../../plot/portals";
import { plot, world } from "../../run";
import type { CompassPoint } from "../compass";
import { TileImages } from "./images";

/** How a landmark looks on the compass. Without `icon`, the compass shows the tile's own picture. */
interface Landmark {
  colour: string;
  class: string;
  title: string;
  icon?: string;
  distance?: number;
}

const door = "#0000FF";
const cave = "#008080";
const store = "#FF00FF";

/** `depth` of the deepest cave level. The first level has the depth 0. */
const deepest = 10;

const landmark = (
  colour: string,
  kind: string,
  title: string,
  icon?: string,
  distance?: number,
): Landmark => ({
  colour,
  class: kind,
  title,
  icon,
  distance,
});

/** Landmarks for the tile at a map's origin, by tile type. */
const entrances: Record<string, Landmark> = {
  [tile_heaven]: landmark(colour_cyan, "heaven", "Start", tile_heaven),
  [tile_stairs_up]: landmark(colour_cyan, "origin", "Stairs up", tile_stairs_up),
  [tile_stairs_down]: landmark(colour_cyan, "origin", "Stairs down", tile_stairs_down),
  [tile_open_door]: landmark(door, "origin", "Door", tile_open_door),
  [tile_closed_door]: landmark(door, "geography", "Door", tile_closed_door),
};

const landmarks: Record<string, Landmark> = {
  [tile_cave]: landmark(cave, "cave", "Cave", undefined, 6),
  [tile_hut]: landmark(colour_orange, "hut", "Hut", undefined, 5),
  [tile_shop]: landmark(store, "shop", "Shop", undefined, 8),
  [tile_inn]: landmark(store, "shop", "Inn", undefined, 8),
  [tile_library]: landmark(store, "shop", "Library", undefined, 8),
  [tile_stairs_down]: landmark(colour_purple, "descent", "Stairs down", tile_stairs_down),
  [tile_closed_door]: landmark(door, "door", "Door", tile_closed_door),
  [tile_open_door]: landmark(door, "door", "Door", tile_open_door),
  [tile_stairs_up_heaven]: landmark(colour_cyan, "origin", "Stairs up", tile_heaven),
};

const gatekeeper = landmark(colour_purple, "gatekeeper", "Gatekeeper", "gatekeeper");

/** The part of `Tile` that marks the tile as seen, adds it to the compass and links it to other maps. */
export abstract class TileSight extends TileImages {
  /** Marks the tile as seen. Sets `visible` first, so that an item that the hero notices here is shown. */
  see(skipFirstSee?: boolean): void {
    const first = !this.visible;
    this.visible = true;
    if (first && !skipFirstSee) plot.firstSee(this.map, this.pos);
    this.addLandmark();
  }

  unsee(): void {
    this.map.compass.removePoint(this.seeId());
  }

  private landmark(): Landmark | undefined {
    if (this.pos.same(origin)) return entrances[this.type];
    if (this.type === tile_stairs_down && this.map.type === map_farwander) return gatekeeper;
    if (this.type in landmarks) return landmarks[this.type];
    if (this.type === mapExit[this.map.type]) return landmark(colour_cyan, "origin", "Exit", this.type);
    return undefined;
  }

  private addLandmark(): void {
    const landmark = this.landmark();
    const name = landmark && this.seeId();
    if (!name || this.map.compass.types[name]) return;
    const { colour, class: kind, title, distance } = landmark;
    const point: CompassPoint = { pos: this.pos, colour, class: kind, title };
    point.icon = landmark.icon ?? this.imageInLight();
    if (distance) point.distance = distance;
    if (landmark === gatekeeper) {
      const cutkey = plot.questDone() ? "compass_gatekeeper_done" : "compass_gatekeeper";
      this.map.compass.addPoint(name, point, cutkey, null, true);
    } else {
      point.state = this.tileset();
      this.map.compass.addPoint(name, point, "compass_default", this.describe(), true);
    }
  }

  private describe(): CutsceneOverride {
    const say = this.sayType();
    const here = terrain[this.type]?.plural ? `There are ${say} here.` : `${ucfirst(say)} is here.`;
    return { text: `${here} ${this.stat("textDesc")}`, terrain: this.imageInLight(true) };
  }

  /**
   * Creates the map behind this tile. Returns the map at the other end, or undefined if no link was made. Deeper cave
   * levels are only created with `force`, for example when the hero takes the stairs.
   */
  initPortal(map: Habitat, force?: boolean): Habitat | undefined {
    if (!this.mapType || this.portal) return undefined;
    if (!force && this.descentType()) return undefined;
    if (this.mapType === "origin") return this.linkToOpenLand(map);
    if (this.mapType !== "descent" && this.mapType !== "cave") {
      return this.link(map, this.mapType, { quest: this.quest ?? undefined });
    }
    const depth = (map.depth ?? 0) + (map.isOpenMap() ? 0 : 1);
    if (depth > deepest) return undefined;
    return this.link(map, map_cave, { depth, aquaticAbove: map.aquaticAbove ?? 0 });
  }

  private link(map: Habitat, type: MapName, options: Parameters<typeof world.createMap>[2]): Habitat {
    const behind = world.createMap(type, null, { ...options, parentMap: map, parentPos: this.pos });
    this.setPortal(origin, behind);
    behind.getTile(origin)?.setPortal(this.pos, map);
    return behind;
  }

  /**
   * Links the escape stairs to a new cave entrance on the open land. If there is no room for an entrance, the stairs
   * stay unlinked for now.
   */
  private linkToOpenLand(map: Habitat): Habitat | undefined {
    const root = map.getRoot();
    const exit = nearestEmpty(root, origin, 2);
    if (!exit) return undefined;
    this.setPortal(exit, root);
    root.plan.addDesc(exit, { tile: tile_cave, special: 1 });
    root.reveal(exit).setPortal(this.pos, map);
    return root;
  }
}
