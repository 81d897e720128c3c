import { eventScenes } from "./cutscenes/events";
import { helpScenes } from "./cutscenes/help";
import { questScenes } from "./cutscenes/quests";
import type { CutsceneRow } from "./rows";

export type Cutkey = keyof typeof helpScenes | keyof typeof questScenes | keyof typeof eventScenes;

/** Cutscenes by the key with which the rules ask for them. */
export const cutsceneData: Record<Cutkey, CutsceneRow> = { ...helpScenes, ...questScenes, ...eventScenes };
