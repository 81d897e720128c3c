import { npcSayData, type Saykey } from "../../data/texts/npcSayData";
import type { CutsceneRow } from "../../data/texts/rows";
import { rowOf } from "./names";

/** A text key that is put together at run time. If the text table doesn't have it, no text is shown. */
export type BuiltKey = string & { readonly built: never };

/**
 * Marks a string as a text key that is put together at run time. Use it only if the compiler can't check the key
 * itself.
 */
export function builtKey(text: string): BuiltKey {
  return text as BuiltKey;
}

/** Returns a speech as a cutscene for the hint box. */
export function sayKeyToCut(key: Saykey | BuiltKey, type?: string): CutsceneRow & { position: string } {
  return { ...rowOf(npcSayData, key), type: type || "default", position: "speech" };
}
