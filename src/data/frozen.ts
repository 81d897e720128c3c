import { creatures } from "./creatures";
import { herosub } from "./herosub";
import { npcs } from "./npcs";
import { postQuestData } from "./postQuestData";
import { questData } from "./questData";
import { stuff } from "./stuff";
import { terrain } from "./terrain";
import { trapdata } from "./trapdata";

function freeze(value: unknown) {
  if (typeof value !== "object" || value === null || Object.isFrozen(value)) return;
  Object.freeze(value);
  for (const part of Object.values(value)) freeze(part);
}

// The tests of quests and of the controller import this. A rule that changes a row instead of a copy then throws an
// error. The benchmarks don't import it, because players don't have frozen tables.
for (const table of [creatures, herosub, npcs, postQuestData, questData, stuff, terrain, trapdata])
  freeze(table);
