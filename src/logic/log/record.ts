import type { PointerAnchor } from "../../data/texts/rows";
import type { CutsceneRecord } from "./cutscenes";
import type { RenderEvent } from "./events";
import type { CachedMini, CachedTutorial, SpeechBubble } from "./hints";
import type { HealthUpdate } from "./status";

/** Counters and values nested by their path; a leaf is a number (or, under `absolute`, any value set). */
export interface Analytics {
  [key: string]: Analytics | number | string;
}

export interface Achievement {
  name: string;
  increment?: number;
}

type Path = (string | number)[];

/** What the log keeps, with its once-only flags, analytics and achievements. */
export abstract class LogRecord {
  /** The game is being rebuilt from a history, seen or unseen. */
  replayOnly: boolean;
  /**
   * Nobody watches: what would only be shown is not even made. Set it for as long as a history is run
   * through unseen. Flags, analytics and all that rules read go on as ever.
   */
  silent = false;
  events: RenderEvent[] = [];
  cutscene: CutsceneRecord | null = null;
  /** Priority of the pending cutscene, 0 for none. */
  cutscenePriority = 0;
  tutorialCutsceneCache: CachedTutorial | null = null;
  /** Once-a-run flags, rebuilt by a replay; rules may read them. */
  onetimeHash: Record<string, true> = {};
  /** Tutorial flags, saved beside the history; no rule reads them. */
  onetutHash: Record<string, true> = {};
  /** Help already given. A refused input or a mere look may give it, so a replay lacks some; no rule reads them. */
  onehelpHash: Record<string, true> = {};
  effectID = 1;
  analytics: Analytics = { absolute: {} };
  tutorialTurn = false;
  miniCache: CachedMini | null = null;
  /** Action count at which the last tutorial was shown. */
  lastTutorialCount = 0;
  achievementLog: Achievement[] = [];

  speechMini: SpeechBubble | null = null;
  extraPointers: PointerAnchor[] | null = null;
  oldHp?: number;
  oldPoison?: HealthUpdate["poison"];

  constructor(replayOnly = false) {
    this.replayOnly = replayOnly;
  }

  /** True the first time a thing happens in a run; with check, whether it already has. Maps have flags of their own. */
  onetime(thing: string, check?: boolean): boolean {
    return once(this.onetimeHash, thing, check);
  }

  /** The same over the tutorial flags. */
  onetut(thing: string, check?: boolean): boolean {
    return once(this.onetutHash, thing, check);
  }

  /** The same over the help flags. */
  onehelp(thing: string): boolean {
    return once(this.onehelpHash, thing);
  }

  /** Sets a value: the path's keys, then the value. */
  analytic(...pathAndValue: Path): void {
    const value = pathAndValue.pop();
    const key = pathAndValue.pop();
    if (key === undefined || value === undefined) return;
    descend(this.analytics.absolute as Analytics, pathAndValue)[key] = value;
  }

  /** Adds to a counter: the path's keys, then the amount. */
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

  /** Queues an achievement, or progress towards one. */
  achievement(name: string, increment?: number): void {
    if (!this.replayOnly) this.achievementLog.push({ name, increment });
  }

  /** Hands over the queued achievements and empties the queue. */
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

/** The record at the end of the path, made on the way where it is missing. */
function descend(record: Analytics, path: Path): Analytics {
  let at = record;
  for (const key of path) {
    at[key] ||= {};
    at = at[key] as Analytics;
  }
  return at;
}
