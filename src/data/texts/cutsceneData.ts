import { eventScenes } from "./cutscenes/events";
import { helpScenes } from "./cutscenes/help";
import { questScenes } from "./cutscenes/quests";
import type { CutsceneRow } from "./rows";

/** Cutscenes by the key with which the rules ask for them. */
export const cutsceneData: Record<string, CutsceneRow> = { ...helpScenes, ...questScenes, ...eventScenes };
