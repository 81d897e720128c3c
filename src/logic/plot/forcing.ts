import { globals } from "../../globals";
import type { Quests } from "./record";

/** The quest that a developer's switches ask for next, if any. */
export function forcedQuest(quests: Quests): string | undefined {
  const { DEBUGMODE, DEBUGQUEST: first, DEBUGQUEST2: second } = globals;
  if (!DEBUGMODE) return undefined;
  if (first && !quests[first]) return first;
  return second && quests[first]?.complete && !quests[second] ? second : undefined;
}

/** Whether the switches ask for a building right where the hero goes. */
export function forcesBuilding(): boolean {
  return !!(globals.DEBUGHUT || globals.DEBUGCAVE || globals.DEBUGSHOP);
}
