import { eventScenes } from "./cutscenes/events";
import { helpScenes } from "./cutscenes/help";
import { questScenes } from "./cutscenes/quests";
import type { CutsceneRow } from "./rows";

export type Cutkey = keyof typeof helpScenes | keyof typeof questScenes | keyof typeof eventScenes;

/** The help texts, and the cutscenes about quests and events, by key. */
export const cutsceneData: Record<Cutkey, CutsceneRow> = { ...helpScenes, ...questScenes, ...eventScenes };
