import type { CreatureName } from "../../data/creatures";
import type { QuestType } from "../../data/questData";
import type { TerrainName } from "../../data/terrain";
import type { CutsceneRow } from "../../data/texts/rows";
import { colour_red, map_cave } from "../core/constants";
import type { Pos } from "../core/pos";
import type { Result } from "../core/result";
import type { Item } from "../item/item";
import type { Habitat } from "../map/habitat";
import { player, plot } from "../run";
import type { Npc } from "../soul/npc";
import type { Soul } from "../soul/soul";
import type { Tile } from "../world/tile";

/** What a hook answers about an event: nothing when the ordinary course shall follow. */
export type Answer = Result | undefined;

/** One entry of the compass that points all around: [class, colour, size, cutscene, directions]. */
export type GlobalCompass = [
  type: string,
  colour: string,
  size: string,
  cutscene: CutsceneRow | undefined,
  directions: string[],
];

/** The compass points all around, and this scene says what for. */
export function everywhere(scene: CutsceneRow): GlobalCompass {
  return ["quest", colour_red, "big", scene, ["all"]];
}

/** What every quest remembers, and the hooks through which the plot tells it of the game's events. */
export abstract class QuestHooks {
  readonly type: QuestType;
  map: Habitat;
  /** The kind's variant: a number that its people's lines go by, or a name. 0 when it has none. */
  subQuest: number | string = 0;
  actionCountStart: number;
  startPos: Pos | null = null;
  /** How far the quest has come, in the kind's own count. */
  state = 0;
  /** The quest is out in the open land: from any cave the way out leads there. */
  protected outdoors = false;
  complete: 0 | 1 = 0;
  success: 0 | boolean = 0;
  failure: 0 | boolean = 0;

  constructor(type: QuestType, map: Habitat) {
    this.type = type;
    this.map = map;
    this.actionCountStart = plot.actionCount;
  }

  destroy(): void {
    this.map = undefined as never;
  }

  /** Sets the quest up in the world, on one of the sites that its kind found. Every kind builds on this. */
  init(pos?: Pos, _sites?: unknown[]): void {
    if (pos) this.startPos = pos;
  }

  /** Whether a cave-like map belongs to the quest's way. If not, the hero is asked up and out. */
  questMap(_map: Habitat): boolean {
    return true;
  }

  /** A creature to spawn in place of the terrain's own. */
  getSpecialSpawn(_terrain: TerrainName): CreatureName | undefined {
    return undefined;
  }

  /** The way out, or down, is shown as the quest's goal. */
  redOrigin(): boolean {
    return this.outdoors && player.map.type === map_cave;
  }

  redDescent(): boolean {
    return false;
  }

  /** Terrain to favour on a newly revealed tile. */
  getTerrainBoost(_map?: Habitat, _pos?: Pos): TerrainName | undefined {
    return undefined;
  }

  /** Terrain to force on a newly revealed tile. */
  getTerrainOverride(): TerrainName | undefined {
    return undefined;
  }

  itemDestroy(_item: Item): void {}

  /** A soul is about to die, or only to leave the map when `transition` is set. */
  soulDie(_map: Habitat, _soul: Soul, _transition?: boolean, _killer?: Soul | null): void {}

  /**
   * The hero bumps a soul. A true answer ends the bump. Whoever remembers the bump must answer or draw: the
   * step that follows may be refused, and no replay repeats what a refused step left behind.
   */
  soulHit(_soul: Soul): Answer {
    return undefined;
  }

  /** A soul has entered a tile. */
  tileHit(_map: Habitat, _pos: Pos, _posOld: Pos | null | undefined, _soul: Soul, _forced?: boolean): void {}

  /** The item in a chest of the quest; nothing leaves the ordinary loot. */
  chestOpen(_map: Habitat, _pos: Pos, _posOld: Pos | null | undefined, _soul: Soul): Item | undefined {
    return undefined;
  }

  mapTick(_map: Habitat): void {}

  tame(_soul: Soul, _tamer: Soul): void {}

  /** An item is used: asked before its effect, and again after it. A true answer is the use's result. */
  itemUse(_map: Habitat, _soul: Soul, _item: Item, _before?: boolean): Answer {
    return undefined;
  }

  bombBlast(_map: Habitat, _soul?: Soul): void {}

  doorOpen(_map: Habitat, _pos: Pos): void {}

  /** The hero comes to stand next to a person. */
  npcMeet(_map: Habitat, _pos: Pos, _soul: Soul, _npc: Npc): void {}

  /** The quest's map becomes the current one. */
  arrive(_map: Habitat): void {}

  leave(_map: Habitat): void {}

  /** A tile without an item is seen for the first time. */
  firstSee(_map: Habitat, _pos: Pos): void {}

  /** Points the compass at unexplored land all around: true with the scene that serves everybody. */
  globalCompass(): GlobalCompass | boolean {
    return false;
  }

  /** Lets time pass after an input, again and again while true. */
  moveSkip(): boolean {
    return false;
  }

  questSpawnTiles(_newTiles: Tile[]): void {}

  /** An item that the hero notices on a newly seen tile. */
  questNotice(_map: Habitat, _pos: Pos): Item | undefined {
    return undefined;
  }

  questNoticeCountdown(): void {}

  /** Makes every map safe while true. */
  questSafe(): boolean {
    return false;
  }

  skipHeroTick(): boolean {
    return false;
  }

  /** Where the escape thread leads; nothing means the map's entrance. */
  escapeTarget(): Pos | undefined {
    return undefined;
  }

  evilTilesetOverride(): boolean {
    return false;
  }
}
