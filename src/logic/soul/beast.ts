import type { Result } from "../core/result";
import { unbuilt } from "../core/result";
import { BeastOffspring } from "./beast/offspring";
import { SoulRecord } from "./record";

export type { Flight, Spot } from "./beast/record";

/** Every creature that is neither the hero nor an NPC: animals, monsters, people, and things like rocks. */
export class Beast extends BeastOffspring {
  /** One decision. The procedure stands in `beast/decide.ts`. */
  ai(): Result | undefined {
    return unbuilt("Beast.ai");
  }

  /** Stays put: makes offspring, or rests. */
  aiStationary(): void {
    unbuilt("Beast.aiStationary");
  }
}

SoulRecord.make.beast = (type, map, descriptor) => new Beast(type, map, descriptor);
