/** Timers that end together: those of a screen when it hides, those of a page when the next one shows. */
export class Timers {
  private readonly running = new Set<ReturnType<typeof setTimeout>>();

  /** Acts once, later. Answers what calls it off. */
  after(milliseconds: number, act: () => void): () => void {
    return this.every(milliseconds, act, 1);
  }

  /** Acts again and again, or so many times, and tells each time how often it did before. Answers what ends it. */
  every(milliseconds: number, act: (count: number) => void, times = Number.POSITIVE_INFINITY): () => void {
    let count = 0;
    const timer = setInterval(() => {
      if (count + 1 >= times) end();
      act(count++);
    }, milliseconds);
    const end = () => {
      clearInterval(timer);
      this.running.delete(timer);
    };
    this.running.add(timer);
    return end;
  }

  clear(): void {
    for (const timer of this.running) clearInterval(timer);
    this.running.clear();
  }
}
