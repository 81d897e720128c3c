/**
 * Acts again and again, on the strokes of one clock: so what moves in the same rhythm moves at the same moment, and is
 * drawn in one go. Answers what ends it.
 */
export function repeat(milliseconds: number, act: (stroke: number) => void): () => void {
  let stroke = 0;
  let timer: ReturnType<typeof setTimeout>;
  const next = () => {
    const now = performance.now();
    // A timer may come a little early.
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
