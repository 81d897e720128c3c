/**
 * Calls `act` again and again. The times are multiples of the interval on a common clock, so that everything with the
 * same interval moves at the same moment and is drawn together. Returns a function that stops the calls.
 */
export function repeat(milliseconds: number, act: (stroke: number) => void): () => void {
  let stroke = 0;
  let timer: ReturnType<typeof setTimeout>;
  const next = () => {
    const now = performance.now();
    // A timer may fire a little too early. `Math.max` prevents a second call for the same moment.
    stroke = Math.max(stroke, Math.floor(now / milliseconds)) + 1;
    const due = stroke;
    timer = setTimeout(
      () => {
        next();
        act(due);
      },
      due * milliseconds - now,
    );
  };
  next();
  return () => clearTimeout(timer);
}
