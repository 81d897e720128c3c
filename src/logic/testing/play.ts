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
import { disorder } from "./order";
import { randomPlayer, waryPlayer } from "./players";
import { portrait } from "./portrait";

export { randomPlayer, waryPlayer };

/** What fixes a game, beside its inputs. */
export interface Start {
  hero: string;
  seed: number;
  playmode?: number;
  /** Hearts to start with: a game that a careless player survives for long. */
  hearts?: number;
  /** Hearts that each of its blows takes on top. */
  strength?: number;
  /** Things to begin with, beside the class's own. */
  items?: readonly ItemName[];
  /** A quest that begins as soon as there is room for it, and in which variant. "story" is the guided game. */
  quest?: QuestType;
  subQuest?: number;
  /** The level that the game stays at. Unless told, a forced quest has its lowest. */
  level?: number;
}

/** The classes that a player can pick. */
export const heroes = Object.keys(herosub).filter((type) => herosub[type].startItems || herosub[type].unlock);

/** Sets the switches that a game is started with. */
export function prepare({ playmode = 2, quest, subQuest, level, items }: Start): void {
  const row = quest && questData[quest];
  globals.global_playmode = playmode;
  globals.global_storymode = quest === "story" ? 1 : 0;
  globals.DEBUGQUEST = quest && row?.regional ? quest : "";
  globals.DEBUGSUBQUEST = subQuest ?? null;
  globals.DEBUGLEVEL = level ?? row?.level ?? 0;
  globals.DEBUGINVENTORY = items ?? null;
}

/** Gives the hero of a game that has just begun what is its own in this one. */
export function arm({ hearts, strength }: Start): void {
  if (hearts) {
    player.setStatOverride("hpMax", hearts);
    player.hp = hearts;
  }
  if (strength) player.setStatOverride("attackBoost", strength);
}

/** Starts a game; one for a replay through the server's entry. */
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

/** Reads everything that a screen may ask for, as the page does after an input. */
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
  portrait: string[];
  ledger: Draw[];
}

/** A game as a client sends it, with its claims. */
export interface Claim {
  history: string;
  score: number;
  draws: number;
}

function record(start: Start, history: string, engine: Engine): Game {
  const ledger = prng.ledger ?? [];
  return { start, history, score: engine.score(true), draws: prng.useCount, portrait: portrait(), ledger };
}

/** Who plays a game: mostly one who is careful. */
export function playerOf({ quest, seed }: Start): () => string {
  return quest || seed % 4 ? waryPlayer(seed) : randomPlayer(seed);
}

/** Plays up to `inputs` recorded inputs live, with every view read and all in order after each. */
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
    const fault = disorder();
    if (fault) throw new Error(`${fault} ${history}`);
    lookAround(engine);
  }
  return record(start, history, engine);
}

/** The same game from its history alone, as a resume or the server builds it. */
export function replayGame({ start, history }: Pick<Game, "start" | "history">): Game {
  const engine = startGame(start, true);
  prng.ledger = [];
  engine.runSelf(history);
  return record(start, history, engine);
}

/** How the game's quests went, each by its type and variant. */
export function questEnds(): string[] {
  return Object.values(plot.quests).map(({ type, subQuest, complete, success }) => {
    const end = !complete ? "open" : success ? "won" : "lost";
    return `${type}${subQuest ? ` ${subQuest}` : ""} ${end}`;
  });
}

/** Where two games part, or nothing: the first draw that differs says most. */
export function difference(live: Game, replay: Game): string | undefined {
  const draw = live.ledger.findIndex(({ reason }, i) => reason !== replay.ledger[i]?.reason);
  const line = live.portrait.findIndex((text, i) => text !== replay.portrait[i]);
  if (draw < 0 && line < 0 && live.ledger.length === replay.ledger.length) return undefined;
  const { hero, seed, playmode } = live.start;
  return [
    `${hero}, seed ${seed}, mode ${playmode}, ${live.history.length} inputs: ${live.history}`,
    `draw ${draw}: ${live.ledger[draw]?.reason} | ${replay.ledger[draw]?.reason}`,
    `live:   ${live.portrait[line]}`,
    `replay: ${replay.portrait[line]}`,
  ].join("\n");
}

/** Plays a game to the hero's death, while nobody looks on. */
export function finishGame(start: Start): Claim {
  const engine = startGame(start);
  log.silent = true;
  const next = waryPlayer(start.seed);
  const reckless = randomPlayer(start.seed);
  let result: Result = 1;
  let history = "";
  while (!player.dead()) {
    // Who is refused tries something else.
    const code = result ? next() : reckless();
    result = engine.applyCode(code);
    if (!result) continue;
    history += code;
    for (const _ of engine.follow(result));
  }
  return { history, score: engine.score(true), draws: prng.useCount };
}
