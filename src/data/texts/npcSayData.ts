import type { SpeechRow } from "./rows";
import { peopleSpeech } from "./speech/people";
import { questSpeech } from "./speech/quests";

export type Saykey = keyof typeof peopleSpeech | keyof typeof questSpeech;

/** All texts that NPCs, talking beasts and the guide say, by key. */
export const npcSayData: Record<Saykey, SpeechRow> = { ...peopleSpeech, ...questSpeech };
