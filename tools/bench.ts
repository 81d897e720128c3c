// Prints the figures of tools/bench/. The last column compares each with a fixed piece of work in the
// same run, so it can be held against another machine's or another day's.
import { type Figure, type Subject, speed } from "./figure";

const rounds = 7;

/** Steps of plain arithmetic and memory, the same for ever. */
const yardstick = speed(() => {
  const cells = new Uint32Array(256);
  let state = 1;
  for (let i = 0; i < 100_000; i++) {
    state = (state * 16807) % 2147483647;
    cells[state & 255] += state;
  }
  return cells.length && 100_000;
});

const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1] as number;
const digits = (value: number) => value.toLocaleString("en", { maximumSignificantDigits: 3 });

async function tell({ name, unit, measure, budget }: Figure): Promise<void> {
  await measure();
  const readings: number[] = [];
  const ratios: number[] = [];
  for (let round = 0; round < rounds; round++) {
    const fixed = yardstick();
    const reading = await measure();
    readings.push(reading);
    ratios.push(unit === "ms" ? (reading * fixed) / 1000 : reading / fixed);
  }
  const value = median(readings);
  const within = budget === undefined || (unit === "ms" ? value <= budget : value >= budget);
  const verdict =
    budget === undefined ? "" : `  ${within ? "within" : "OVER"} the budget of ${digits(budget)}`;
  console.log(
    `${name.padEnd(40)}${digits(value).padStart(14)} ${unit.padEnd(9)}${digits(median(ratios)).padStart(9)} x${verdict}`,
  );
}

// One file after the other: each sets up a game of its own.
for (const load of Object.values(import.meta.glob<Subject>("./bench/*.ts"))) {
  const { default: figures, close } = await load();
  for (const figure of figures) await tell(figure);
  await close?.();
}
