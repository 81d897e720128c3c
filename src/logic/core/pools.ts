import { creatures } from "../../data/creatures";
import { stuff } from "../../data/stuff";

/** What a hallucinating hero may take creatures and items for. */
export let creaturePix: string[] = [];
export let itemPix: string[] = [];

/** Collects the pictures of both tables, in table order. Every game starts with it. */
export function fillPools(): void {
  creaturePix = Object.entries(creatures).flatMap(([type, row]) =>
    row.npcStyle ? [] : row.image || row.imageArray || type,
  );
  itemPix = Object.entries(stuff).flatMap(
    ([type, row]) => row.revealImage || row.image || row.imageArray || type,
  );
}
