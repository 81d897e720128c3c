/** Timers that can be stopped together, for example when their screen closes. */
export class Timers {
  private readonly running = new Set<ReturnType<typeof setTimeout>>();

  /** Calls `act` once, after the given time. Returns a function that cancels the timer. */
  after(milliseconds: number, act: () => void): () => void {
    return this.every(milliseconds, act, 1);
  }

  /**
   * Calls `act` again and again, or `times` times, and passes it the number of earlier calls. Returns a function that
   * stops the timer.
   */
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
