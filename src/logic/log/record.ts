import type { PointerAnchor } from "../../data/texts/rows";
import { unbuilt } from "../core/result";
import type { CutsceneRecord } from "./cutscenes";
import type { RenderEvent } from "./events";
import type { CachedMini, CachedTutorial, SpeechBubble } from "./hints";
import type { Log } from "./log";
import type { HealthUpdate } from "./status";

/** Counters and values nested by their path; a leaf is a number (or, under `absolute`, any value set). */
export interface Analytics {
  [key: string]: Analytics | number | string;
}

export interface Achievement {
  name: string;
  increment?: number;
}

/** What the log keeps, with its once-only flags, analytics and achievements. */
export abstract class LogRecord {
  /** The game is being rebuilt from a history. */
  replayOnly: boolean;
  events: RenderEvent[] = [];
  cutscene: CutsceneRecord | null = null;
  /** Priority of the pending cutscene, 0 for none. */
  cutscenePriority = 0;
  tutorialCutsceneCache: CachedTutorial | null = null;
  /** Once-a-run flags, rebuilt by a replay; rules may read them. */
  onetimeHash: Record<string, true> = {};
  /** Tutorial flags, saved beside the history; no rule reads them. */
  onetutHash: Record<string, true> = {};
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

  /** True the first time a thing happens in a run; with check, whether it already has. */
  onetime(this: Log, thing: string, check?: boolean): boolean {
    return unbuilt("Log.onetime");
  }

  /** The same over the tutorial flags. */
  onetut(this: Log, thing: string, check?: boolean): boolean {
    return unbuilt("Log.onetut");
  }

  /** Sets a value: the path's keys, then the value. */
  analytic(this: Log, ...pathAndValue: (string | number)[]): void {
    unbuilt("Log.analytic");
  }

  /** Adds to a counter: the path's keys, then the amount. */
  analyticIncBy(this: Log, ...pathAndAmount: (string | number)[]): void {
    unbuilt("Log.analyticIncBy");
  }

  analyticInc(this: Log, ...path: (string | number)[]): void {
    unbuilt("Log.analyticInc");
  }

  /** Queues an achievement, or progress towards one. */
  achievement(this: Log, name: string, increment?: number): void {
    unbuilt("Log.achievement");
  }

  /** Hands over the queued achievements and empties the queue. */
  consumeAchievements(this: Log): Achievement[] {
    return unbuilt("Log.consumeAchievements");
  }
}
