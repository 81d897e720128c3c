import "../kinds";
import { herosub } from "../../data/herosub";
import { globals } from "../../globals";
import { getSquarePosArray } from "../core/helpers";
import { type Draw, offlineSeedNumberList } from "../core/random";
import { actionMap, moveMap, specialMoveMap, tapMap } from "../engine/codes";
import { Engine } from "../engine/engine";
import { Item } from "../item/item";
import { log, player, plot, prng, world } from "../run";
import { Soul } from "../soul/soul";

/** What fixes a game, beside its inputs. */
export interface Start {
  hero: string;
  seed: number;
  playmode?: number;
  story?: boolean;
  /** Hearts to start with: a game that a careless player survives for long. */
  hearts?: number;
}

/** The classes that a player can pick. */
export const heroes = Object.keys(herosub).filter((type) => herosub[type].startItems || herosub[type].unlock);

export function startGame({ hero, seed, playmode = 2, story, hearts }: Start, replayOnly?: boolean): Engine {
  globals.global_playmode = playmode;
  globals.global_storymode = story ? 1 : 0;
  const engine = new Engine();
  engine.init(hero, seed, offlineSeedNumberList(seed), 0, replayOnly);
  if (hearts) {
    player.setStatOverride("hpMax", hearts);
    player.hp = hearts;
  }
  return engine;
}

/** Chance of the player's own: it never touches the game's. */
export function dice(seed: number): () => number {
  let state = (seed * 2654435761) >>> 0 || 1;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    state >>>= 0;
    return state / 0x1_0000_0000;
  };
}

const steps = Object.keys(moveMap).filter((code) => code !== "5");
const others = [...Object.keys(specialMoveMap), ...Object.keys(tapMap), ...Object.keys(actionMap), "5"];

/** Plays like a child with a phone: mostly walks on, at times presses anything. */
export function randomPlayer(seed: number): () => string {
  const roll = dice(seed);
  const any = (list: string[]) => list[Math.floor(roll() * list.length)];
  let heading = any(steps);
  return () => {
    const mood = roll();
    if (mood < 0.25) return any(others);
    if (mood < 0.5) heading = any(steps);
    return heading;
  };
}

/** Plays to live: looks for new ground, rests when hurt, fights what is weak, takes and uses what lies about. */
export function waryPlayer(seed: number): () => string {
  const roll = dice(seed);
  const reckless = randomPlayer(seed + 1);
  const been = new Map<string, number>();
  return () => {
    const { map, pos, tile, hp } = player;
    const here = `${map.id}:${pos}`;
    been.set(here, (been.get(here) ?? 0) + 1);
    if (roll() < 0.08) return reckless();
    const neighbours = map
      .getAdjacentSouls(pos)
      .filter((soul) => player.enemyCheck(soul) && player.canSee(soul));
    if (!neighbours.length && hp < (player.stat("hpMax") ?? 3) && roll() < 0.7) return "L";
    if (tile.getItem() && roll() < 0.5) return "QWERTY"[Math.floor(roll() * 6)];
    if (player.getItem("misc") && roll() < 0.1) return "F";
    if (player.getItem("scroll") && roll() < 0.1) return "G";
    if (tile.canEnter(player) && been.get(here) === 1 && roll() < 0.6) return "5";
    const worth = (code: string) => {
      const [x, y] = moveMap[code];
      const at = pos.newOffset(x, y);
      const next = map.getTile(at);
      if (!next || !player.traverse(tile, next, at)) return -50;
      const soul = next.getSoul();
      const met = soul ? (soul.hp <= 1 || soul.isNpc() ? 2 : -6) : 0;
      return met + (next.getItem() ? 3 : 0) - 2 * (been.get(`${map.id}:${at}`) ?? 0) + roll() * 3;
    };
    return steps.map((code) => ({ code, worth: worth(code) })).reduce((a, b) => (b.worth > a.worth ? b : a))
      .code;
  };
}

/** Reads everything that a screen may ask for, as the page does after an input. */
export function lookAround(engine: Engine): void {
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

/** Everything that a replay must rebuild, in words: two games are the same when these are. */
export function portrait(engine: Engine): string[] {
  const bag = (soul: Soul) => [...soul.getAllItems()].map((item) => `${item.type}#${item.id}`).join(" ");
  const lines = [
    `draws ${prng.useCount} souls ${Soul.uniqueID} items ${Item.uniqueID} score ${engine.score(true)}`,
    `taps ${plot.tapCount} actions ${plot.actionCount} explored ${plot.exploreCount} xp ${plot.getXp()} quests ${Object.keys(plot.quests)}`,
    `hero at ${player.pos} hp ${player.hp}/${player.stat("hpMax")} coins ${player.coins} bag ${bag(player)} steed ${player.steed?.id}`,
    `deeds ${JSON.stringify(player.deeds)} kills ${JSON.stringify(player.kills)} tames ${JSON.stringify(player.tames)}`,
  ];
  let number = 0;
  for (const map of world.maps.values()) {
    number++;
    if (!map) continue;
    lines.push(`map ${number} ${map.type} tiles ${map.count} ${map.same(player.map) ? "(hero)" : ""}`);
    for (const pos of map.getAllPos()) {
      const tile = map.getTile(pos);
      if (!tile) continue;
      const item = tile.getItem();
      const souls = [...tile.souls].map(
        (soul) => `${soul.type}#${soul.id}:${soul.hp}:${soul.aware ?? ""}:${bag(soul)}`,
      );
      lines.push(
        `${number}/${pos} ${tile.type} ${item ? `${item.type}#${item.id}` : ""} ${tile.trap?.type ?? ""} ${tile.visible ? "seen" : ""} ${souls}`,
      );
    }
  }
  return lines;
}

export interface Game {
  start: Start;
  history: string;
  portrait: string[];
  ledger: Draw[];
}

/** Plays up to `inputs` recorded inputs live, with every view read after each. */
export function playGame(start: Start, inputs: number, next = randomPlayer(start.seed)): Game {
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
    lookAround(engine);
  }
  return { start, history, portrait: portrait(engine), ledger: prng.ledger };
}

/** The same game from its history alone, as a resume or the server builds it. */
export function replayGame({ start, history }: Game): Game {
  const engine = startGame(start, true);
  prng.ledger = [];
  engine.runSelf(history);
  return { start, history, portrait: portrait(engine), ledger: prng.ledger };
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
