import { npcSayData } from "../../data/texts/npcSayData";
import type { CutsceneRow } from "../../data/texts/rows";

/** A speech as a scene of its own, for the hint box. */
export function sayKeyToCut(key: string, type?: string): CutsceneRow & { position: string } {
  return { ...npcSayData[key], type: type || "default", position: "speech" };
}
