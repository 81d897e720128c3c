import type { SpeechRow } from "./rows";
import { peopleSpeech } from "./speech/people";
import { questSpeech } from "./speech/quests";

export type Saykey = keyof typeof peopleSpeech | keyof typeof questSpeech;

/** Texts that NPCs and talking beasts say, by key. */
export const npcSayData: Record<Saykey, SpeechRow> = { ...peopleSpeech, ...questSpeech };
