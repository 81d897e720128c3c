import { herosub } from "../../data/herosub";
import { globals } from "../../globals";
import { note, talk } from "../core/console";
import type { Result } from "../core/result";
import { log, player, plot, prng } from "../run";
import type { EndRecord } from "../soul/hero";
import { actionMap, moveMap, specialMoveMap, tapMap } from "./codes";
import { EngineTurn } from "./turn";

/** What came of a replay: 0 accepted, with the game's record, or 1 rejected. */
export type ReplayResult = { error: 1 } | { error: 0; data: EndRecord };

/** More inputs than any game can hold: each moves the clock that ends it at 700. */
const longestHistory = 1000;

const modeFactors: Record<number, number> = { 1: 0.9, 3: 1.1, 4: 1.25, 5: 1.5 };
const classFactors: Record<number, number> = { 5: 1.1, 10: 1.25 };

/** Whole histories: replay, score, verification. */
export abstract class EngineReplay extends EngineTurn {
  /** Applies one code of the history. */
  applyCode(code: string): Result {
    const move = moveMap[code];
    if (move) return this.movePlayer(move[0], move[1]);
    const special = specialMoveMap[code];
    if (special) return this.movePlayer(special[0], special[1], { specialMove: true });
    const slot = tapMap[code];
    return slot ? this.tapItem(slot) : this.action(actionMap[code]);
  }

  /** One input with all that follows it, unseen. */
  play(code: string): Result {
    const result = this.applyCode(code);
    for (const _ of this.follow(result));
    log.seeingThings(true);
    return result;
  }

  /** Plays a whole history unseen. False when it goes on after the hero's death. */
  private replay(actionHistory: string): boolean {
    const { silent } = log;
    log.silent = true;
    try {
      for (const _ of this.scenes());
      for (const code of actionHistory) {
        if (player.dead()) return false;
        if (talk.on) note(code, ...meaning(code));
        this.play(code);
      }
      return true;
    } finally {
      log.silent = silent;
    }
  }

  /** Replays a history and compares its end with what the client claims. */
  runSelf(
    actionHistory: string,
    score?: number | string,
    prngCount?: number | string,
    _time?: number,
  ): ReplayResult {
    if (!this.started || !actionHistory || typeof actionHistory !== "string") return { error: 1 };
    if (actionHistory.length > longestHistory) return { error: 1 };
    note("runSelf mode", globals.global_playmode, actionHistory);
    if (!this.replay(actionHistory)) return { error: 1 };
    const computed = this.score();
    note("score", computed, score, "draws", prng.useCount, prngCount, "dead", player.dead());
    if (!matches(score, computed) || !matches(prngCount, prng.useCount) || !player.dead())
      return { error: 1 };
    return { error: 0, data: player.getData(computed) };
  }

  /** The score so far. `blockLog` keeps its breakdown off the console. */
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
    // The factors are multiplied first: the rounding is part of the score.
    const factor =
      (modeFactors[globals.global_playmode] ?? 1) * (classFactors[player.stat("difficulty") ?? 0] ?? 1);
    const score = Math.ceil(factor * sum);
    if (!blockLog) {
      note("score log");
      for (const [term, value, shown] of terms) note(term, shown ?? value);
      note("pre-bonus score", sum);
      note("post-bonus final score", score);
    }
    return score;
  }
}

/** What a code stands for, as the console tells it. */
function meaning(code: string): unknown[] {
  const special = specialMoveMap[code];
  const move = moveMap[code] ?? special;
  if (move) return [special ? "special move" : "move", ...move, "level", plot.level(), "xp", plot.getXp()];
  return tapMap[code] ? ["tap", tapMap[code]] : ["action", actionMap[code]];
}

/** A claim that comes as text counts as the number it spells; a missing one equals nothing. */
function matches(claim: unknown, value: number): boolean {
  return (typeof claim === "string" && claim.trim() ? Number(claim) : claim) === value;
}
