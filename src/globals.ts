import type { CreatureName } from "./data/creatures";
import type { HeroName } from "./data/herosub";
import type { MapName } from "./data/maps";
import type { QuestType } from "./data/questData";
import type { ItemName } from "./data/stuff";
import type { TerrainName } from "./data/terrain";

/**
 * The page's globals: settings of the next or current game, and the switches with which a
 * developer forces parts of a game. Rules and page read and write them on this one object,
 * the console by their bare names.
 */
export const globals = {
  /** Hero class of the next or current game. */
  currentPick: "human",
  /** When true the renderer ignores key releases. */
  global_mobile: false,
  /** 0 first tutorial, 1 easy, 2 normal, 3 hard, 4 expert, 5 impossible. */
  global_playmode: 1,
  /** 1 while a story-mode game is set up or running. */
  global_storymode: 0,
  /** Set while the story tutorial runs. */
  global_tutorial: 0,
  /** The start time of the game (milliseconds), 0 for replays of others' games. Decides its date. */
  global_starttime: 0,
  global_version: "1.21",
  /** Shown with the version at the foot of the menus. */
  global_copyrightYear: "2027",
  /** 1 in the web build, which has no sign-in and plays offline. */
  global_web: 0,

  /** A history to run unseen at the start, in place of the game: its comparison goes to the console. */
  fakeActionHistory: "",
  fakeSeed: 18223,
  fakePlaymode: 1,
  fakeSubType: "human",
  /** The numbers of that run, with commas between them; none for those of its seed. */
  fakeNumbers: "",

  /** On in every build: its one extra draw per new-tile step is part of every stored history. */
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

/** Puts values or functions on the page's global object under their own names. */
export function publish(names: Record<string, unknown>): void {
  Object.assign(globalThis, names);
}

/** Mirrors the settings above on the global object, so that the console can read and set them. */
export function publishGlobals(): void {
  for (const name of Object.keys(globals) as (keyof Globals)[]) {
    Object.defineProperty(globalThis, name, {
      configurable: true,
      get: () => globals[name],
      set: (value) => Object.assign(globals, { [name]: value }),
    });
  }
}
