import type { Result } from "../core/result";
import { decide } from "./beast/decide";
import { BeastOffspring } from "./beast/offspring";
import { SoulRecord } from "./record";

/** Every creature that is neither the hero nor an NPC: animals, monsters, people, and things like rocks. */
export class Beast extends BeastOffspring {
  /** One decision. */
  ai(): Result | undefined {
    return decide(this);
  }

  /** Stays put: makes offspring, or rests. Fliers do neither rest nor land. */
  aiStationary(): void {
    if (!this.spawn() && !this.flying()) this.rest();
  }
}

SoulRecord.make.beast = (type, map, descriptor) => new Beast(type, map, descriptor);
