import type { CreatureName } from "./data/creatures";
import type { HeroName } from "./data/herosub";
import type { MapName } from "./data/maps";
import type { QuestType } from "./data/questData";
import type { ItemName } from "./data/stuff";
import type { TerrainName } from "./data/terrain";

/**
 * Global settings of the current or next game, and debug switches, for example to start a certain quest. Code reads
 * and writes them on this object. In the browser's console they are also available as global variables.
 */
export const globals = {
  /** Hero class of the next or current game. */
  currentPick: "human",
  /** If true, the renderer ignores key releases. */
  global_mobile: false,
  /** Play mode: 0 unused, 1 easy, 2 normal, 3 hard, 4 expert, 5 impossible. */
  global_playmode: 1,
  /** 1 while a story-mode game is being set up or played. */
  global_storymode: 0,
  /** 1 in a tutorial game, which shows hints for beginners. */
  global_tutorial: 0,
  /**
   * Start time of the game in milliseconds, or 0 if it is unknown. Games that start on 31 October look different and
   * use other random numbers, so the same inputs lead to another result.
   */
  global_starttime: 0,
  global_version: "1.24",
  /** Copyright year, shown below the version at the bottom of the menus. */
  global_copyrightYear: "2027",
  /** 1 in the web build, which works offline and has no sign-in. */
  global_web: 0,

  /**
   * For debugging: the history of a game to replay when the page loads. The game itself doesn't open, and the console
   * shows the result.
   */
  fakeActionHistory: "",
  fakeSeed: 18223,
  fakePlaymode: 1,
  fakeSubType: "human",
  /**
   * Random numbers for the replay of `fakeActionHistory`, separated by commas. If empty, they are computed from
   * `fakeSeed`.
   */
  fakeNumbers: "",

  /**
   * Must always be on, even in a released game. It makes steps onto new land use one more random number, and that is
   * part of the rules.
   */
  DEBUGMODE: 1,
  DEBUGQUEST: "" as QuestType | "",
  DEBUGQUEST2: "" as QuestType | "",
  DEBUGSUBQUEST: null as number | null,
  DEBUGLEVEL: 0,
  DEBUGXP: 0,
  DEBUGHUT: 0,
  DEBUGCAVE: 0,
  DEBUGSHOP: "" as MapName | "",
  DEBUGUNDERWORLD: 0,
  DEBUGTILESPAWN: [] as CreatureName[],
  DEBUGTILESPAWNWATER: "" as CreatureName | "",
  DEBUGSINGLESPAWN: 0,
  DEBUGLOOT: "" as ItemName | "",
  DEBUGTERRAINBOOST: "" as TerrainName | "",
  DEBUGHIDE: 0,
  DEBUGGAMEMODE: null as number | null,
  DEBUGINVENTORY: null as readonly ItemName[] | null,
  DEBUGCOINS: 0,
  DEBUG_HEROSUBTYPE: "" as HeroName | "",
  DEBUGSTEED: "" as CreatureName | "",
  DEBUGAUTOWIN: 0,
  DEBUGPRNGLOGS: 0,
};

export type Globals = typeof globals;

/** Makes values or functions available as global variables. */
export function publish(names: Record<string, unknown>): void {
  Object.assign(globalThis, names);
}

/** Makes all settings in `globals` available as global variables, so that the console can read and set them. */
export function publishGlobals(): void {
  for (const name of Object.keys(globals) as (keyof Globals)[]) {
    Object.defineProperty(globalThis, name, {
      configurable: true,
      get: () => globals[name],
      set: (value) => Object.assign(globals, { [name]: value }),
    });
  }
}
