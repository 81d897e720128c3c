import type { SpeechRow } from "./rows";
import { peopleSpeech } from "./speech/people";
import { questSpeech } from "./speech/quests";

/** What NPCs, talking beasts and the guide say, by say key. */
export const npcSayData: Record<string, SpeechRow> = { ...peopleSpeech, ...questSpeech };
