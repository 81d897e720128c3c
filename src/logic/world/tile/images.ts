import { atlas } from "../../../assets/index";
import { terrain } from "../../../data/terrain";
import {
  building_outside,
  tile_bed,
  tile_closed_door,
  tile_floor,
  tile_grass,
  tile_open_door,
  tile_stairs_down,
  tile_stairs_up,
  tile_stairs_up_heaven,
  tile_wall,
  tile_water,
  tile_window,
} from "../../core/constants";
import { cardinalsToEdges } from "../../core/directions";
import { log, player, plot } from "../../run";
import { TileRecord } from "./record";

export type Side = "N" | "E" | "S" | "W";

/** One of the four edge images of a tile. */
export interface QuadImage {
  name: string;
  state: string;
  hidden: boolean;
  framerate: number;
  frameloop: boolean;
  alpha: number;
}

const prettyFloorTiles = new Set(["floor", "sign", "bookshelf", "bed"]);
const prettyConverts: Record<string, string> = {
  [tile_stairs_up]: "pretty_stairs_up",
  [tile_stairs_down]: "pretty_stairs_down",
  [tile_window]: "pretty_window",
};
const prettyWallTiles = new Set(["wall", "lit_torch", "unlit_torch", "lit_fireplace", "unlit_fireplace"]);
/** Terrain types that are drawn as parts of one continuous wall. */
const prettyTiles = new Set([...prettyWallTiles, "window", "closed_door", "open_door"]);

/** End of the sprite name for a piece of wooden wall, by the sides on which the wall continues (n, w, s, e). */
const woodenWalls: Record<string, string> = {
  nwse: "cross",
  nws: "tee_W",
  nwe: "tee_N",
  nw: "corner_SE",
  nse: "tee_E",
  ns: "vertical",
  ne: "corner_SW",
  n: "end_S",
  wse: "tee_S",
  ws: "corner_NE",
  we: "horizontal",
  w: "end_E",
  se: "corner_NW",
  s: "end_N",
  e: "end_W",
  "": "pillar",
};

/** Decorations that wooden maps draw over walls and furniture, by terrain type. */
const woodenDecorations: Record<string, string> = {
  lit_torch: "pretty_lit_lamp",
  unlit_torch: "pretty_unlit_lamp",
  lit_fireplace: "pretty_lit_fireplace",
  unlit_fireplace: "pretty_unlit_fireplace",
  [tile_bed]: "bed_decoration",
  sign: "sign_decoration",
  bookshelf: "bookshelf_decoration",
};

const hasState = (name: string, state: string) => !!atlas[name]?.states[state];

/** The part of `Tile` that chooses its pictures. It doesn't affect the rules of the game. */
export abstract class TileImages extends TileRecord {
  private typeAt(x: number, y: number): string | undefined {
    return this.map.getTile(this.pos.newOffset(x, y))?.type;
  }

  /**
   * Returns the picture of the whole tile. With `boring`, ignores the special pictures for wooden buildings and
   * caves.
   */
  getImage(forceDark?: boolean, boring?: boolean): string {
    return forceDark || this.isDark() ? "darker" : this.imageInLight(boring);
  }

  /** Returns the picture that the tile has when it isn't dark. */
  protected imageInLight(boring?: boolean): string {
    if (this.type === tile_stairs_up_heaven) return tile_stairs_up;
    const alternative = boring ? undefined : this.getAlternative();
    if (alternative) return alternative;
    const images = terrain[this.type]?.imageArray;
    return images ? images[this.imageId % images.length] : this.type;
  }

  private getAlternative(): string | undefined {
    if (this.map.isWooden()) return this.getPrettyImage();
    return this.map.isCave() ? this.getCaveImage() : undefined;
  }

  /**
   * Returns a variant of the picture for some floors and walls of a cave. From depth 3 on, only walls have variants.
   */
  private getCaveImage(): string | undefined {
    const { type } = this;
    const { x, y } = this.pos;
    if (type !== tile_floor && type !== tile_wall) return undefined;
    if ((this.map.depth ?? 0) >= 3) {
      const variant = (x + y + 1000) % 4;
      if (type === tile_floor) return undefined;
      return variant > 0 ? `wall_alt_${variant}` : tile_wall;
    }
    const v = x + 3 * y + 300;
    if (v % 14 === 0) return `${type}_alt_3`;
    if (v % 13 === 0) return `${type}_alt_2`;
    return v % 11 === 0 ? `${type}_alt_1` : undefined;
  }

  /**
   * Returns the picture of a wall, door or floor in a wooden building, which can depend on the neighbouring tiles.
   */
  getPrettyImage(): string | undefined {
    const { type } = this;
    if (prettyFloorTiles.has(type)) return "pretty_floor";
    if (type in prettyConverts) return prettyConverts[type];
    if (!prettyTiles.has(type)) return undefined;
    const joins = (x: number, y: number) => prettyTiles.has(this.typeAt(x, y) ?? "");
    const n = joins(-1, 0);
    const s = joins(1, 0);
    const e = joins(0, 1);
    const w = joins(0, -1);
    if (type === tile_closed_door || type === tile_open_door) {
      const open = type === tile_open_door;
      const name = `pretty_door_${open ? "open" : "closed"}`;
      if (n || s) return `${name}_horizontal`;
      if (e || w) return `${name}_vertical`;
      return open ? tile_open_door : "pretty_floor";
    }
    const sides = `${n ? "n" : ""}${w ? "w" : ""}${s ? "s" : ""}${e ? "e" : ""}`;
    return `prettywall_wood_${woodenWalls[sides]}`;
  }

  /** Returns the edge image for one side. On the open land, the image blends into the neighbour on that side. */
  getQuadImage(direction: Side, forceDark?: boolean): QuadImage {
    const { type, map } = this;
    const image: QuadImage = {
      name: (map.isWooden() && this.getPrettyImage()) || type,
      state: this.tileset(),
      hidden: false,
      framerate: 8,
      frameloop: true,
      alpha: this.isDim() ? 0.5 : 1,
    };
    if (forceDark || this.isDark()) return { ...image, name: "darker", alpha: 1 };
    if (type === tile_stairs_up_heaven) return { ...image, name: tile_stairs_up };
    if (log.singlesTileset()) return image;
    const ground = map.isOpenMap() && terrain[type]?.asDecoration ? tile_grass : type;
    const name = `${ground}_${direction}`;
    if (!atlas[name]) return { ...image, name: type };
    return { ...image, name, state: this.edgeState(name, direction) };
  }

  private edgeState(name: string, direction: Side): string {
    if (this.type === tile_water) return tile_water;
    const { row, column } = cardinalsToEdges[direction][0];
    const neighbour = this.typeAt(row, column);
    return neighbour && hasState(name, neighbour) && !player.isBlind() ? neighbour : tile_grass;
  }

  /**
   * Returns the decoration that is drawn over the terrain. With `destructible`, the terrain's `asDecoration` has no
   * effect.
   */
  getDecoration(destructible?: boolean, ignoreDark?: boolean): string | null | undefined {
    if (!ignoreDark && this.isDark()) return undefined;
    const own = this.decoration;
    const shown = own === "poster1" || own === "poster2" ? this.getPoster(own) : own;
    const row = terrain[this.type];
    if (!destructible && row?.asDecoration && (ignoreDark || !log.singlesTileset())) {
      const images = row.decorationArray;
      return images ? images[this.imageId % images.length] : `${this.type}_decoration`;
    }
    return (this.map.isWooden() && this.getWoodenDecoration()) || shown;
  }

  /** Returns the portrait on a wanted poster. It shows the hero after a robbery, and sometimes another hero. */
  private getPoster(place: string): string | undefined {
    const robbed = this.map.startRobCount ?? 0;
    const first = place === "poster1";
    if (first && !player.stat("rob") && this.map.id % 6 === plot.posterIndex) {
      return `pretty_poster_${plot.posterHero}`;
    }
    return robbed >= 2 || (robbed === 1 && first) ? `pretty_poster_${player.subtype}` : undefined;
  }

  private getWoodenDecoration(): string | undefined {
    const { type } = this;
    if (type in woodenDecorations) return woodenDecorations[type];
    if (type === tile_wall) {
      const below = this.typeAt(1, 0);
      if (below === tile_open_door) return "pretty_door_open_horizontal_decor";
      if (below === tile_closed_door) return "pretty_door_closed_horizontal_decor";
    }
    if (type === tile_floor || type === "tiles") {
      const above = this.typeAt(-1, 0);
      if (above === "lit_fireplace" || above === "unlit_fireplace") return "fireplace_base";
    }
    return undefined;
  }

  /** Returns the name of the sprite state that gives this tile its colours. */
  tileset(): string {
    const evil =
      player.isEvilTileset() && this.type === building_outside && hasState(this.getImage(), "evil");
    return evil ? "evil" : this.map.tileset();
  }
}
