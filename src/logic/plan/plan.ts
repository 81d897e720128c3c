import type { MapName } from "../../data/maps";
import { npcs, type SoulName } from "../../data/npcs";
import type { QuestType } from "../../data/questData";
import type { StatOverrides } from "../../data/stats";
import type { ItemName, ItemStats } from "../../data/stuff";
import type { TerrainName } from "../../data/terrain";
import type { TrapName } from "../../data/trapdata";
import { Grid } from "../core/grid";
import { hasKey } from "../core/names";
import type { PathGraph } from "../core/path";
import { Pos } from "../core/pos";
import { ucfirst } from "../core/words";
import { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import type { Quest } from "../quest/quest";
import { Beast } from "../soul/beast";
import { Npc } from "../soul/npc";
import { Soul } from "../soul/soul";
import { Area } from "../world/area";
import { Tile } from "../world/tile";
import type { Behind, TileOverrides } from "../world/tile/record";

/** What one position of a map will hold, before its tile and soul exist. */
export interface PlanDesc {
  tile?: TerrainName;
  trap?: TrapName;
  item?: ItemName;
  itemStats?: Partial<ItemStats>;
  /** The quest that owns the position. */
  quest?: Quest;
  /** The tile is a portal. */
  mapType?: Behind;
  text?: string;
  decoration?: string;
  tileStatOverride?: TileOverrides;

  soul?: SoulName;
  /** Key of a special beast class in `Soul.dynamicSouls`. */
  beastClass?: string;
  questSoul?: QuestType;
  statOverride?: StatOverrides;
  imageId?: number;

  /** The portal's map is made when the hero first takes it, not with the tile. */
  delayInit?: boolean;
  /** Keeps buildings and quest sites at a distance. */
  landmark?: number;
  /** Slot of a vendor map: for sale, or in the storeroom. */
  buy?: number;
  store?: number;
  special?: number;
}

/** What the characters of a drawing stand for, besides "." and "<", the floor. */
const drawnTiles: Record<string, TerrainName> = {
  "#": "wall",
  "@": "water",
  ":": "grass",
  "&": "lit_torch",
  "+": "tiles",
};

/** The blueprint of one map: a sparse grid of descriptors that tiles and souls are made from. */
export class Plan extends Grid<PlanDesc> {
  /** Plan class of each map type. A type without one has a plain plan. */
  static kinds: Partial<Record<MapName, new () => Plan>> = {};

  /** Terrain that may lie south of a wall that becomes a window. */
  static windowBefore = new Set([
    "floor",
    "sign",
    "bed",
    "stairs_up",
    "stairs_up_heaven",
    "stairs_down",
    "water",
    "bookshelf",
    "rubble",
  ]);

  /** All tiles and souls are made with the map. */
  preGen = false;
  /** Tiles count as seen from the start. */
  preSee?: boolean;
  /** Where the letters of the drawings stand. */
  letterTiles = new Map<string, Pos>();
  buySlots = 0;
  storeSlots = 0;
  /** Floor-plan origin: where the map's origin stands in the drawing, as (character, row). */
  fpo = new Pos(0, 0);
  questTiles = 0;
  /** The quest that owns every position of the map. */
  quest?: Quest;
  /** Path search over the floor plan, on maze plans. */
  graph?: PathGraph | null;
  buy?: Pos[];
  store?: Pos[];
  horses?: Pos[];

  /** Lays the map out and makes it. */
  init(_options: HabitatOptions = {}): Habitat {
    return new Habitat(this);
  }

  /** Merges `hash` into the descriptor at `pos`; without `clobber` only empty keys are filled. */
  addDesc(pos: Pos | null | undefined, hash: PlanDesc, clobber = true): void {
    if (!pos) return;
    const desc = (this.getDesc(pos) ?? {}) as Record<string, unknown>;
    for (const key in hash) {
      if (desc[key] && !clobber) continue;
      if (key === "quest" && !desc.quest) this.questTiles += 1;
      desc[key] = hash[key as keyof PlanDesc];
    }
    this.setContent(pos, desc);
  }

  getDesc(pos: Pos): PlanDesc | null {
    return this.getContent(pos);
  }

  /** One key's value, even a false one; `def` when the key is absent. */
  getDescVal<K extends keyof PlanDesc>(pos: Pos, key: K, def?: PlanDesc[K]): PlanDesc[K] | null {
    const desc = this.getDesc(pos);
    return desc && key in desc ? desc[key] : def || null;
  }

  planned(pos: Pos): boolean {
    return !!this.getDesc(pos);
  }

  /** The quest that owns `pos`. */
  isQuest(pos: Pos): Quest | null {
    return this.quest || (this.getDesc(pos)?.quest ?? null);
  }

  isLandmark(pos: Pos): boolean {
    const desc = this.getDesc(pos);
    return !!(desc?.mapType || desc?.landmark);
  }

  /** A new tile for a planned position. The caller stores it. */
  genTile(map: Habitat, pos: Pos): Tile | undefined {
    const desc = this.getDesc(pos);
    if (!desc) return undefined;
    return new Tile(
      desc.tile,
      pos,
      map,
      desc.trap,
      desc.item,
      desc.quest,
      desc.mapType,
      desc.text,
      desc.decoration,
      desc.itemStats,
      desc.tileStatOverride,
    );
  }

  /** A new soul for a position that plans one; every call makes another. The caller places it. */
  getSoul(pos: Pos, map: Habitat): Soul | undefined {
    const desc = this.getDesc(pos);
    if (!desc?.soul) return undefined;
    if (hasKey(npcs, desc.soul)) return new Npc(desc.soul, map, desc);
    const Kind = Soul.dynamicSouls[desc.beastClass ?? ucfirst(desc.soul)] ?? Beast;
    return new Kind(desc.soul, map, desc);
  }

  /**
   * Reads a drawing, north at the top, into descriptors. `posOrigin` is the (character, row) that
   * stands on the map's origin. Any character without a meaning of its own marks its position.
   */
  describeFloorPlan(floorMap: string[], posOrigin: Pos, quest?: Quest, floor: TerrainName = "floor"): void {
    floorMap.forEach((row, i) => {
      [...row].forEach((character, j) => {
        const pos = new Pos(i - posOrigin.y, j - posOrigin.x);
        if (quest) this.addDesc(pos, { quest });
        const tile = character === "." || character === "<" ? floor : drawnTiles[character];
        if (tile) this.addDesc(pos, { tile });
        else if (character !== "_") this.letterTiles.set(character, pos);
      });
    });
    this.fpo = posOrigin;
  }

  getLetterTile(marker: string): Pos | null {
    return this.letterTiles.get(marker) ?? null;
  }

  /** Map position to floor-plan position (row, character). */
  convertToFPP(pos: Pos): Pos {
    return new Pos(this.fpo.y + pos.x, this.fpo.x + pos.y);
  }

  convertFromFPP(fpp: Pos): Pos {
    return new Pos(fpp.x - this.fpo.y, fpp.y - this.fpo.x);
  }

  /** Moves the whole plan so that `pos` becomes the origin. */
  override moveOrigin(pos: Pos): void {
    super.moveOrigin(pos);
    this.fpo = new Pos(this.fpo.x + pos.y, this.fpo.y + pos.x);
    for (const [marker, at] of this.letterTiles) this.letterTiles.set(marker, at.diff(pos));
  }

  private tileAt(pos: Pos, dx: number, dy: number): TerrainName | undefined {
    return this.getDesc(pos.newOffset(dx, dy))?.tile;
  }

  /** False where opening an interior wall would join open space at a corner. */
  typeSurround(pos: Pos): boolean {
    const open = (dx: number, dy: number) => {
      const tile = this.tileAt(pos, dx, dy);
      return tile === "floor" || tile === "water";
    };
    return !((open(1, 0) || open(-1, 0)) && (open(0, 1) || open(0, -1)));
  }

  /** Whether both neighbours on each axis agree in being of `type` or not. */
  embedded(pos: Pos, type = "wall"): boolean {
    const is = (dx: number, dy: number) => this.tileAt(pos, dx, dy) === type;
    return is(1, 0) === is(-1, 0) && is(0, 1) === is(0, -1);
  }

  /** Turns the northernmost wall of each column into a window where a room lies behind it. */
  addWindows(): void {
    for (let y = this.yMin; y <= this.yMax; y++) {
      for (let x = this.xMin; x <= this.xMax; x++) {
        const pos = new Pos(x, y);
        const desc = this.getDesc(pos);
        if (!desc || desc.tile === "grass") continue;
        if (desc.tile === "wall" && Plan.windowBefore.has(this.tileAt(pos, 1, 0) ?? "")) {
          this.addDesc(pos, { tile: "window" });
        }
        break;
      }
    }
  }

  /** Keeps the path search up to date with the terrain. */
  updateWeighting(pos: Pos, passable: boolean): void {
    this.graph?.setPassable(this.convertToFPP(pos), passable);
  }
}
Area.blankPlan = () => new Plan();
