import { creatures } from "../../data/creatures";
import { stuff } from "../../data/stuff";

/** Pictures that a hallucinating hero can see in place of the real creatures and items. */
export let creaturePix: string[] = [];
export let itemPix: string[] = [];

/** Fills `creaturePix` and `itemPix` from the data tables, in table order. Called at the start of every game. */
export function fillPools(): void {
  creaturePix = Object.entries(creatures).flatMap(([type, row]) =>
    row.npcStyle ? [] : row.image || row.imageArray || type,
  );
  itemPix = Object.entries(stuff).flatMap(
    ([type, row]) => row.revealImage || row.image || row.imageArray || type,
  );
}
