import { npcSayData, type Saykey } from "../../data/texts/npcSayData";
import type { CutsceneRow } from "../../data/texts/rows";
import { rowOf } from "./names";

/** A key put together at run time. Its table may lack it: then nothing is shown, and whoever is spoken to keeps silent. */
export type BuiltKey = string & { readonly built: never };

/** The door for such keys. The compiler knows all others, also `rockfall_${step}` where it can list the steps. */
export function builtKey(text: string): BuiltKey {
  return text as BuiltKey;
}

/** A speech as a scene of its own, for the hint box. */
export function sayKeyToCut(key: Saykey | BuiltKey, type?: string): CutsceneRow & { position: string } {
  return { ...rowOf(npcSayData, key), type: type || "default", position: "speech" };
}
