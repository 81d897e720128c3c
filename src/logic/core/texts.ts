import { npcSayData, type Saykey } from "../../data/texts/npcSayData";
import type { CutsceneRow } from "../../data/texts/rows";

/** A key put together at run time. Its table may lack it: then nothing is shown, and whoever is spoken to keeps silent. */
export type BuiltKey = string & { readonly built: never };

/** The door for such keys. The compiler knows all others, also `rockfall_${step}` where it can list the steps. */
export function builtKey(text: string): BuiltKey {
  return text as BuiltKey;
}

export function hasKey<K extends string>(table: Record<K, unknown>, text: string): text is K {
  return Object.hasOwn(table, text);
}

/** The row of a key, where there is one. */
export function rowOf<K extends string, R>(table: Record<K, R>, key: K | BuiltKey): R | undefined {
  return hasKey(table, key) ? table[key] : undefined;
}

/** A speech as a scene of its own, for the hint box. */
export function sayKeyToCut(key: Saykey | BuiltKey, type?: string): CutsceneRow & { position: string } {
  return { ...rowOf(npcSayData, key), type: type || "default", position: "speech" };
}
