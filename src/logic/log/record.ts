import type { PointerAnchor } from "../../data/texts/rows";
import type { CutsceneRecord } from "./cutscenes";
import type { RenderEvent } from "./events";
import type { CachedMini, CachedTutorial, SpeechBubble } from "./hints";
import type { HealthUpdate } from "./status";

/**
 * Counters in nested records, such as `kills.rat`. The record `absolute` holds values that are set instead of
 * counted.
 */
export interface Analytics {
  [key: string]: Analytics | number | string;
}

export interface Achievement {
  name: string;
  increment?: number;
}

type Path = (string | number)[];

/** The data of the log, and the methods for once-only flags, analytics and achievements. */
export abstract class LogRecord {
  /** True if the game is being replayed from its history, whether or not the player sees the replay. */
  replayOnly: boolean;
  /**
   * True while a history is replayed without showing it. The log then creates nothing that is only for display.
   * Flags, analytics and everything else that rules read still work.
   */
  silent = false;
  events: RenderEvent[] = [];
  cutscene: CutsceneRecord | null = null;
  /** Priority of the cutscene that is waiting to be shown, or 0 if there is none. */
  cutscenePriority = 0;
  tutorialCutsceneCache: CachedTutorial | null = null;
  /** Flags for things that happen once in a game. A replay sets the same flags, so rules can read them. */
  onetimeHash: Record<string, true> = {};
  /**
   * Flags for tutorial hints that were shown. They are saved with the game. A replay doesn't set all of them, so
   * rules must not read them.
   */
  onetutHash: Record<string, true> = {};
  /**
   * Flags for help that was shown. Inputs that aren't recorded can set these flags, so a replay may lack some of
   * them. Rules must not read them.
   */
  onehelpHash: Record<string, true> = {};
  effectID = 1;
  analytics: Analytics = { absolute: {} };
  tutorialTurn = false;
  miniCache: CachedMini | null = null;
  /** Value of `plot.actionCount` when the last tutorial was shown. */
  lastTutorialCount = 0;
  achievementLog: Achievement[] = [];

  speechMini: SpeechBubble | null = null;
  extraPointers: PointerAnchor[] | null = null;
  oldHp?: number;
  oldPoison?: HealthUpdate["poison"];

  constructor(replayOnly = false) {
    this.replayOnly = replayOnly;
  }

  /**
   * Sets a flag. Returns true if it is set for the first time in this game. With `check`, only returns whether it is
   * set.
   */
  onetime(thing: string, check?: boolean): boolean {
    return once(this.onetimeHash, thing, check);
  }

  /** Like `onetime`, but for tutorial hints. */
  onetut(thing: string, check?: boolean): boolean {
    return once(this.onetutHash, thing, check);
  }

  /** Like `onetime`, but for help texts. */
  onehelp(thing: string): boolean {
    return once(this.onehelpHash, thing);
  }

  /** Sets an analytics value. The arguments are the keys that lead to it, then the value. */
  analytic(...pathAndValue: Path): void {
    const value = pathAndValue.pop();
    const key = pathAndValue.pop();
    if (key === undefined || value === undefined) return;
    descend(this.analytics.absolute as Analytics, pathAndValue)[key] = value;
  }

  /** Adds to an analytics counter. The arguments are the keys that lead to it, then the amount. */
  analyticIncBy(...pathAndAmount: Path): void {
    const amount = pathAndAmount.pop();
    const key = pathAndAmount.pop();
    if (key === undefined) return;
    const counters = descend(this.analytics, pathAndAmount);
    counters[key] = ((counters[key] as number) || 0) + Number(amount);
  }

  analyticInc(...path: Path): void {
    this.analyticIncBy(...path, 1);
  }

  /** Adds an achievement, or progress towards one, to the queue. Does nothing in a replay. */
  achievement(name: string, increment?: number): void {
    if (!this.replayOnly) this.achievementLog.push({ name, increment });
  }

  /** Returns the queued achievements and empties the queue. */
  consumeAchievements(): Achievement[] {
    const queued = this.achievementLog;
    this.achievementLog = [];
    return queued;
  }
}

function once(flags: Record<string, true>, thing: string, check?: boolean): boolean {
  const done = flags[thing] === true;
  if (check) return done;
  flags[thing] = true;
  return !done;
}

/** Returns the nested record that the keys lead to. Missing records are created. */
function descend(record: Analytics, path: Path): Analytics {
  let at = record;
  for (const key of path) {
    at[key] ||= {};
    at = at[key] as Analytics;
  }
  return at;
}
