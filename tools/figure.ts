/** One line of `npm run bench`. */
export interface Figure {
  name: string;
  /** Speeds should be high, times and shares low. */
  unit: "a second" | "ms" | "%";
  /** Takes one reading; the bench prints the median of several. */
  measure(): number | Promise<number>;
  /** The least speed, or else the most, that players should get. */
  budget?: number;
}

/** What a file in tools/bench/ exports. */
export interface Subject {
  default: Figure[];
  /** Runs after the last reading. */
  close?(): Promise<void>;
}

/** Reads a speed: `work` runs for about a tenth of a second and says how many units it did each time. */
export function speed(work: () => number): () => number {
  return () => {
    const start = performance.now();
    let units = 0;
    let spent = 0;
    while (spent < 100) {
      units += work();
      spent = performance.now() - start;
    }
    return (units / spent) * 1000;
  };
}
