import type { Result } from "../core/result";
import { decide } from "./beast/decide";
import { BeastOffspring } from "./beast/offspring";
import { SoulRecord } from "./record";

/**
 * Every creature that is neither the hero nor an NPC: animals, monsters, people, and things like rocks. The files in
 * `beast/` decide what it does in its turn.
 */
export class Beast extends BeastOffspring {
  /** Chooses and carries out the beast's next action. */
  ai(): Result | undefined {
    return decide(this);
  }

  /** Spends an action without moving: the beast produces offspring, or rests if it isn't flying. */
  aiStationary(): void {
    if (!this.spawn() && !this.flying()) this.rest();
  }
}

SoulRecord.make.beast = (type, map, descriptor) => new Beast(type, map, descriptor);
