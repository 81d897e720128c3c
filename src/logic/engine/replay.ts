import { herosub } from "../../data/herosub";
import { globals } from "../../globals";
import { consoleOutput, logToConsole } from "../core/console";
import type { Result } from "../core/result";
import { log, player, plot, prng } from "../run";
import type { EndRecord } from "../soul/hero";
import { actionMap, moveMap, specialMoveMap, tapMap } from "./codes";
import { EngineTurn } from "./turn";

/** Result of a replay. `error` is 1 if the game was rejected. Otherwise `data` is the record of the game. */
export type ReplayResult = { error: 1 } | { error: 0; data: EndRecord };

/**
 * Maximum number of inputs in a history. Real games are shorter, because sudden death begins after 700 inputs at the
 * latest.
 */
const longestHistory = 1000;

const modeFactors: Record<number, number> = { 1: 0.9, 3: 1.1, 4: 1.25, 5: 1.5 };
const classFactors: Record<number, number> = { 5: 1.1, 10: 1.25 };

/** Replays games from their history, computes the score and checks what a client claims. */
export abstract class EngineReplay extends EngineTurn {
  /** Applies one input, given as its character in the history. */
  applyCode(code: string): Result {
    const move = moveMap[code];
    if (move) return this.movePlayer(move[0], move[1]);
    const special = specialMoveMap[code];
    if (special) return this.movePlayer(special[0], special[1], { specialMove: true });
    const slot = tapMap[code];
    return slot ? this.tapItem(slot) : this.action(actionMap[code]);
  }

  /** Applies one input and everything that follows it, without showing anything. */
  play(code: string): Result {
    const result = this.applyCode(code);
    for (const _ of this.follow(result));
    log.seeingThings(true);
    return result;
  }

  /** Replays a whole history without showing anything. Returns false if it has inputs after the hero's death. */
  private replay(actionHistory: string): boolean {
    const { silent } = log;
    log.silent = true;
    try {
      for (const _ of this.scenes());
      for (const code of actionHistory) {
        if (player.dead()) return false;
        if (consoleOutput.on) logToConsole(code, ...meaning(code));
        this.play(code);
      }
      return true;
    } finally {
      log.silent = silent;
    }
  }

  /** Replays a history and compares the result with what the client claims. */
  runSelf(
    actionHistory: string,
    score?: number | string,
    prngCount?: number | string,
    _time?: number,
  ): ReplayResult {
    if (!this.started || !actionHistory || typeof actionHistory !== "string") return { error: 1 };
    if (actionHistory.length > longestHistory) return { error: 1 };
    logToConsole("runSelf mode", globals.global_playmode, actionHistory);
    if (!this.replay(actionHistory)) return { error: 1 };
    const computed = this.score();
    logToConsole("score", computed, score, "draws", prng.useCount, prngCount, "dead", player.dead());
    if (!matches(score, computed) || !matches(prngCount, prng.useCount) || !player.dead())
      return { error: 1 };
    return { error: 0, data: player.getData(computed) };
  }

  /** Returns the current score. Also prints how it was computed, unless `blockLog` is set. */
  score(blockLog?: boolean): number {
    const startItems = herosub[player.subtype as string]?.startItems?.length ?? 0;
    const count = (record: Record<string, unknown>) => Object.keys(record).length;
    const terms: [term: string, value: number, shown?: number][] = [
      ["actions", Math.floor(plot.actionCount / 10), plot.actionCount],
      ["explored tiles", plot.exploreCount - (globals.global_storymode ? 2 : 21), plot.exploreCount],
      ["kills", player.killCount * 5],
      ["kinds killed", count(player.kills) * 10],
      ["kinds picked up", Math.max(count(player.grabbed) - startItems, 0) * 10, count(player.grabbed)],
      ["kinds used", count(player.itemUses) * 10],
      ["kinds tamed", count(player.tames) * 20],
      ["tames", player.tameCount * 10],
      ["quests won", player.quests * 20],
      ["win", player.win ? 100 : 0],
      ["guanYinHome", player.getDeed("guanYinHome") ? -50 : 0],
    ];
    const sum = terms.reduce((total, [, value]) => total + value, 0);
    // Multiply the two factors first. A different order could change the rounded score.
    const factor =
      (modeFactors[globals.global_playmode] ?? 1) * (classFactors[player.stat("difficulty") ?? 0] ?? 1);
    const score = Math.ceil(factor * sum);
    if (!blockLog) {
      logToConsole("score log");
      for (const [term, value, shown] of terms) logToConsole(term, shown ?? value);
      logToConsole("pre-bonus score", sum);
      logToConsole("post-bonus final score", score);
    }
    return score;
  }
}

/** Describes an input for the console. */
function meaning(code: string): unknown[] {
  const special = specialMoveMap[code];
  const move = moveMap[code] ?? special;
  if (move) return [special ? "special move" : "move", ...move, "level", plot.level(), "xp", plot.getXp()];
  return tapMap[code] ? ["tap", tapMap[code]] : ["action", actionMap[code]];
}

/**
 * Whether a client's claim equals the computed value. The claim can be a number or a string. A missing claim never
 * matches.
 */
function matches(claim: unknown, value: number): boolean {
  return (typeof claim === "string" && claim.trim() ? Number(claim) : claim) === value;
}
