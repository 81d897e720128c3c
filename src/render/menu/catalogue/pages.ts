import type { Roster } from "../../../events";
import type { Kind } from "../screens";
import type { CataloguePage } from "./page";
import { Showpick } from "./showpick";
import { ShowpickBio } from "./showpickBio";
import { ShowpickNext } from "./showpickNext";
import { ShowpickRecord } from "./showpickRecord";
import { ShowpickStat } from "./showpickStat";

const heroPages = [Showpick, ShowpickNext, ShowpickBio, ShowpickRecord, ShowpickStat];
const otherPages = [Showpick, ShowpickNext, ShowpickStat];

/**
 * Returns the class of a catalogue page. Pages are counted from 1, and heroes have more of them than beasts and
 * items.
 */
export function cataloguePage(roster: Roster, page: number): Kind<CataloguePage> {
  return (roster === "hero" ? heroPages : otherPages)[page - 1];
}
