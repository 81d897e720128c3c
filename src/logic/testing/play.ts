// This folder plays games without a person, for tests and tools. It has several kinds of simulated players, and
// compares games with their replays.
import type { ItemName } from "../../data/stuff";
import "../kinds";
import { herosub } from "../../data/herosub";
import { type QuestType, questData } from "../../data/questData";
import { globals } from "../../globals";
import { getSquarePosArray } from "../core/helpers";
import { type Draw, offlineSeedNumberList } from "../core/random";
import type { Result } from "../core/result";
import { actionMap, tapMap } from "../engine/codes";
import { Engine, outoutInit } from "../engine/engine";
import { log, player, plot, prng } from "../run";
import { describeState } from "./gameState";
import { findBrokenInvariant } from "./invariants";
import { randomPlayer, waryPlayer } from "./players";

export { randomPlayer, waryPlayer };

/** Everything that decides the course of a game, apart from the inputs. */
export interface Start {
  hero: string;
  seed: number;
  playmode?: number;
  /** Hearts at the start. With many hearts, even a careless player survives for a long time. */
  hearts?: number;
  /** Extra damage of each of the hero's blows, in hearts. */
  strength?: number;
  /** Items at the start, in addition to those of the hero class. */
  items?: readonly ItemName[];
  /** A quest that begins as soon as there is room for it. "story" starts a story game. */
  quest?: QuestType;
  /** The variant of the quest. */
  subQuest?: number;
  /**
   * Level at which the game stays. If there is a `quest`, the default is the lowest level at which the quest can
   * begin.
   */
  level?: number;
}

/** The hero classes that a player can choose. */
export const heroes = Object.keys(herosub).filter((type) => herosub[type].startItems || herosub[type].unlock);

/** Sets the global settings for a game. */
export function prepare({ playmode = 2, quest, subQuest, level, items }: Start): void {
  const row = quest && questData[quest];
  globals.global_playmode = playmode;
  globals.global_storymode = quest === "story" ? 1 : 0;
  globals.DEBUGQUEST = quest && row?.regional ? quest : "";
  globals.DEBUGSUBQUEST = subQuest ?? null;
  globals.DEBUGLEVEL = level ?? row?.level ?? 0;
  globals.DEBUGINVENTORY = items ?? null;
}

/** Gives the hero its hearts and strength. Call it when the game has just started. */
export function arm({ hearts, strength }: Start): void {
  if (hearts) {
    player.setStatOverride("hpMax", hearts);
    player.hp = hearts;
  }
  if (strength) player.setStatOverride("attackBoost", strength);
}

/** Starts a game. With `replayOnly`, uses the same function as the server. */
export function startGame(start: Start, replayOnly?: boolean): Engine {
  const { hero, seed } = start;
  prepare(start);
  const engine = new Engine();
  const numbers = offlineSeedNumberList(seed);
  if (replayOnly) outoutInit(engine, hero, seed, numbers);
  else engine.init(hero, seed, numbers, 0);
  if (!engine.started) throw new Error(`No game can start so: ${JSON.stringify(start)}`);
  arm(start);
  return engine;
}

/** Calls methods that the page may call after an input. None of these calls may change the game. */
function lookAround(engine: Engine): void {
  const { map, pos } = player;
  log.getEvents(true);
  log.snapshot();
  log.worldMap(map, pos);
  log.getInventory();
  log.getActions();
  log.getActionIcons();
  log.levelCompletion();
  log.getHealthUpdate(true);
  log.seeingThings();
  log.triggerTutorials();
  log.miniTutorialsGeneral();
  log.miniTutorials();
  log.consumeCutscene();
  log.consumeAchievements();
  map.compass.getDisplay(pos, map, map.compass.getTypeDirections(pos, map));
  plot.questStatus(map);
  engine.score(true);
  for (const slot of ["misc", "weapon", "armour", "accessory", "scroll"] as const) {
    const item = player.getItem(slot);
    log.getPickup(item);
    log.getDrop(item);
    if (item) log.getItemActions(item.type);
  }
  for (const at of getSquarePosArray(pos, 2)) {
    const tile = map.getTile(at);
    log.tutorialPrep(tile, true);
    if (!tile?.visible) continue;
    tile.getStatus();
    tile.getSoul()?.getStatus();
    tile.getSoul()?.getStatus(true);
  }
  for (const { x, y } of getSquarePosArray(pos, 1).map((at) => at.diff(pos))) engine.getSpecialMove(x, y);
  for (const slot of [...Object.values(tapMap), "scroll_stack0", "scroll_stack1"] as const)
    engine.tapItem(slot, true);
  for (const action of Object.values(actionMap)) if (action !== "rest") engine.action(action, true);
  log.consumeCutscene();
  log.getEvents(true);
}

export interface Game extends Claim {
  start: Start;
  /** The result of `describeState` at the end. */
  state: Map<string, string>;
  ledger: Draw[];
}

/** A finished game as a client sends it to the server. */
export interface Claim {
  history: string;
  score: number;
  draws: number;
}

function record(start: Start, history: string, engine: Engine): Game {
  const ledger = prng.ledger ?? [];
  return {
    start,
    history,
    score: engine.score(true),
    draws: prng.useCount,
    state: describeState(),
    ledger,
  };
}

/** Returns the simulated player for a game. Most games get the careful player. */
export function playerOf({ quest, seed }: Start): () => string {
  return quest || seed % 4 ? waryPlayer(seed) : randomPlayer(seed);
}

/**
 * Plays a game until this many inputs were accepted or the hero is dead. After each input, reads the views and checks
 * the game for errors.
 */
export function playGame(start: Start, inputs: number, next = playerOf(start)): Game {
  const engine = startGame(start);
  prng.ledger = [];
  for (const _ of engine.scenes());
  lookAround(engine);
  let history = "";
  for (let tries = 0; history.length < inputs && tries < inputs * 5 && !player.dead(); tries++) {
    const code = next();
    const result = engine.applyCode(code);
    if (result) {
      history += code;
      for (const _ of engine.follow(result));
      log.seeingThings(true);
    }
    if (player.dead()) break;
    const fault = findBrokenInvariant();
    if (fault) throw new Error(`${fault} ${history}`);
    lookAround(engine);
  }
  return record(start, history, engine);
}

/**
 * Replays a game from its history, as the page does when it resumes a game, and the server when it checks one.
 * `error` is 0 if the server would accept the game with this score and this number of draws.
 */
export function replayGame({
  start,
  history,
  score,
  draws,
}: Pick<Game, "start" | "history"> & Partial<Claim>): Game & { error: number } {
  const engine = startGame(start, true);
  prng.ledger = [];
  const { error } = engine.runSelf(history, score, draws);
  return { ...record(start, history, engine), error };
}

/** Lists the quests of the game with their results, such as "farm egg won". */
export function questEnds(): string[] {
  return Object.values(plot.quests).map(({ type, subQuest, complete, success }) => {
    const end = !complete ? "open" : success ? "won" : "lost";
    return `${type}${subQuest ? ` ${subQuest}` : ""} ${end}`;
  });
}

/**
 * Describes the first difference between a game and its replay. Returns undefined if they are equal. The first random
 * number that differs usually leads to the cause.
 */
export function difference(live: Game, replay: Game): string | undefined {
  const draw = live.ledger.findIndex(({ reason }, i) => reason !== replay.ledger[i]?.reason);
  const path = [...live.state.keys(), ...replay.state.keys()].find(
    (key) => live.state.get(key) !== replay.state.get(key),
  );
  if (draw < 0 && path === undefined && live.ledger.length === replay.ledger.length) return undefined;
  const { hero, seed, playmode } = live.start;
  return [
    `${hero}, seed ${seed}, mode ${playmode}, ${live.history.length} inputs: ${live.history}`,
    `draw ${draw}: ${live.ledger[draw]?.reason} | ${replay.ledger[draw]?.reason}`,
    path && `${path}: ${live.state.get(path)} | ${replay.state.get(path)}`,
  ].join("\n");
}

/** Plays a game until the hero is dead, without showing anything. */
export function finishGame(start: Start): Claim {
  const engine = startGame(start);
  log.silent = true;
  const next = waryPlayer(start.seed);
  const reckless = randomPlayer(start.seed);
  let result: Result = 1;
  let history = "";
  while (!player.dead()) {
    // Try something else if the last input was refused.
    const code = result ? next() : reckless();
    result = engine.applyCode(code);
    if (!result) continue;
    history += code;
    for (const _ of engine.follow(result));
  }
  return { history, score: engine.score(true), draws: prng.useCount };
}
