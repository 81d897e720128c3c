import { creatures } from "../../data/creatures";
import { type HeroName, herosub } from "../../data/herosub";
import { stuff } from "../../data/stuff";
import { globals, publish } from "../../globals";
import { map_farwander, map_story1, move_instant } from "../core/constants";
import { getSquarePosArray } from "../core/helpers";
import { fillPools } from "../core/pools";
import { origin, Pos } from "../core/pos";
import { Random, shuffle } from "../core/random";
import { Item } from "../item/item";
import { Log } from "../log/log";
import { Plot } from "../plot/plot";
import { player, plot, setRun, world } from "../run";
import { Hero } from "../soul/hero";
import { Soul } from "../soul/soul";
import { World } from "../world/world";

/** Starts a new game. The order of the steps decides which random numbers they use. */
export abstract class EngineStart {
  /** Value of `plot.actionCount` when the other souls last got a second turn because the hero is slow. */
  slowActionCount?: number;
  /** True if the last call of `init` has started a game, until `outoutRun` has checked it. */
  started = false;

  /**
   * Starts a game. Set the play mode, the story flag and the start time in `globals` first. Starts nothing if the
   * hero class, the play mode or the random numbers are invalid.
   */
  init(
    heroSubtype: string,
    seed: number,
    numbers: readonly (string | number)[],
    gender?: boolean | number,
    replayOnly?: boolean,
  ): void {
    this.started = false;
    if (!isHeroClass(heroSubtype) || !isPlaymode(globals.global_playmode) || !isChances(numbers)) return;

    Soul.uniqueID = 1;
    Item.uniqueID = 1;
    Item.splinter = -1;
    publish({ creatures, stuff });
    fillPools();

    setRun({ prng: new Random(seed, numbers) });
    setRun({ log: new Log(replayOnly) });
    setRun({ world: new World() });
    setRun({ plot: new Plot(heroSubtype) });
    setRun({ player: new Hero(gender) });

    if (globals.global_storymode) this.initStory();
    else this.initNonStory(heroSubtype);
    this.started = true;
  }

  initNonStory(heroSubtype: HeroName): void {
    const map = world.createMap(map_farwander);
    world.setCurrent(map.id);
    plot.populateSchedule(map);

    // Put grass, forest, a hill and water next to the start.
    const around = shuffle(getSquarePosArray(origin, 1, 1), "init tile setting");
    let water = origin;
    for (const tile of ["grass", "forest", "hill", "water"] as const) {
      const pos = around.pop() as Pos;
      map.plan.addDesc(pos, { tile });
      if (tile === "water") water = pos;
    }
    // Read the table, because the hero object doesn't have its class yet.
    if (herosub[heroSubtype].waterWorld) map.plan.addDesc(origin.nextPos(water), { tile: "water" });

    for (const pos of getSquarePosArray(origin, 2, 2)) {
      if (Math.abs(pos.x) + Math.abs(pos.y) < 4) map.reveal(pos);
    }
    plot.init();
    map.moveSoul(player, origin, true, move_instant);
    player.setSubtype(globals.DEBUG_HEROSUBTYPE || heroSubtype, map);
    player.setSteed(map);
    for (const [x, y] of [
      [0, 0],
      [0, -1],
      [0, 1],
      [-1, 0],
      [1, 0],
    ]) {
      player.seeFrom(new Pos(x, y));
    }
    this.applySwitches();
  }

  initStory(): void {
    const map = world.createMap(map_story1);
    world.setCurrent(map.id);
    for (const pos of getSquarePosArray(origin, 2)) map.reveal(pos);
    player.setSubtype("human", map);
    map.moveSoul(player, origin, true, move_instant);
    player.seeFrom(origin);
    plot.initQuest("story", map);
  }

  /** Applies the debug switches for the hero and the play mode. They are all off in a released game. */
  private applySwitches(): void {
    const { DEBUGGAMEMODE, DEBUGINVENTORY, DEBUGCOINS, DEBUGSTEED } = globals;
    if (DEBUGGAMEMODE !== null) globals.global_playmode = DEBUGGAMEMODE;
    for (const type of DEBUGINVENTORY ?? []) player.receiveItem(new Item(type, player.map));
    if (DEBUGCOINS) player.coins = DEBUGCOINS;
    if (DEBUGSTEED) {
      player.setStatOverride("startSteed", DEBUGSTEED);
      player.setSteed(player.map);
    }
  }
}

// The server passes on data from clients, so the functions below check every value.

export function isHeroClass(type: unknown): type is HeroName {
  return typeof type === "string" && Object.hasOwn(herosub, type) && !herosub[type].special;
}

export function isPlaymode(mode: unknown): boolean {
  return Number.isInteger(mode) && (mode as number) >= 0 && (mode as number) <= 5;
}

export function isChances(numbers: unknown): numbers is (string | number)[] {
  return Array.isArray(numbers) && numbers.length > 0 && Array.from(numbers).every(isChance);
}

/** Whether a value is a number from 0 up to, but not including, 1. It can also be a string with such a number. */
function isChance(number: unknown): boolean {
  const value = typeof number === "string" && number.trim() ? Number(number) : number;
  return typeof value === "number" && value >= 0 && value < 1;
}
