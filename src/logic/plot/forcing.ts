import type { QuestType } from "../../data/questData";
import { globals } from "../../globals";
import type { Quests } from "../quest/sharedFields";

/** Returns the quest that the developer's debug switches ask for next, if any. */
export function forcedQuest(quests: Quests): QuestType | undefined {
  const { DEBUGMODE, DEBUGQUEST: first, DEBUGQUEST2: second } = globals;
  if (!DEBUGMODE || !first) return undefined;
  if (!quests[first]) return first;
  return second && quests[first].complete && !quests[second] ? second : undefined;
}

/** Whether a debug switch asks for a building close to the hero. */
export function forcesBuilding(): boolean {
  return !!(globals.DEBUGHUT || globals.DEBUGCAVE || globals.DEBUGSHOP);
}
