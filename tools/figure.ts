/** One line of `npm run bench`. Each file in tools/bench/ exports a list of them. */
export interface Figure {
  name: string;
  /** Speeds should be high, times low. */
  unit: "a second" | "ms";
  /** Takes one reading; the bench prints the median of several. */
  measure(): number;
  /** The least speed, or the longest time, that players should get. */
  budget?: number;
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
