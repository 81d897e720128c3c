import { eventScenes } from "./cutscenes/events";
import { helpScenes } from "./cutscenes/help";
import { questScenes } from "./cutscenes/quests";
import type { CutsceneRow } from "./rows";

export type Cutkey = keyof typeof helpScenes | keyof typeof questScenes | keyof typeof eventScenes;

/** All cutscenes of the game, by key. */
export const cutsceneData: Record<Cutkey, CutsceneRow> = { ...helpScenes, ...questScenes, ...eventScenes };
