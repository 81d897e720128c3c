/** One measurement, which `npm run bench` prints as a line. */
export interface Figure {
  name: string;
  /** Unit of the value. Higher values are better for "a second", lower ones for "ms" and "%". */
  unit: "a second" | "ms" | "%";
  /** Measures once. The benchmark prints the median of several calls. */
  measure(): number | Promise<number>;
  /** The lowest speed, or the highest time or share, that is good enough for players. */
  budget?: number;
}

/** The exports of a file in tools/bench/. */
export interface BenchFile {
  default: Figure[];
  /** Cleans up after the last measurement. */
  close?(): Promise<void>;
}

/**
 * Returns a function that measures a speed in units per second. It repeats `work` for about a tenth of a second. Each
 * call of `work` returns how many units it has done.
 */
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
