/** The description and frequency of one type of trap. */
export interface TrapRow {
  /** Help text about the trap when it is visible. */
  desc: string;
  /**
   * Weight of this type for `pickWeighted`, which shifts the weights. The index is the game level, which counts as
   * higher in deep caves. Above 10, there are no traps.
   */
  levelWeight: number[];
}

const rows = {
  spike_trap: {
    desc: "You might not notice these before you step on them.",
    levelWeight: [0, 10, 10, 10, 10, 10, 10, 10, 10, 10, 10],
  },
  web: {
    desc: "What was that scuttling sound?",
    levelWeight: [0, 10, 10, 10, 10, 7, 4, 1, 0, 0, 0],
  },
  hole: {
    desc: "This hole is a struggle to get out of.",
    levelWeight: [0, 10, 10, 10, 10, 10, 7, 4, 1, 0, 0],
  },
  spike_pit: {
    desc: "The spikes in this pit hurt if you fall on them.",
    levelWeight: [0, 0, 5, 10, 10, 10, 10, 10, 10, 10, 10],
  },
  spike_pit_poison: {
    desc: "The spikes in this pit have weak poison on them!",
    levelWeight: [0, 0, 0, 0, 1, 3, 5, 7, 9, 11, 13],
  },
} satisfies Record<string, TrapRow>;

export type TrapName = keyof typeof rows;

export const trapdata: Record<TrapName, TrapRow> = rows;
