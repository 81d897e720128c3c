// Prints the figures of tools/bench/: of every subject, or of the one that is named. The last column compares each with
// a fixed piece of work in the same run, so it can be held against another machine's or another day's.
import { spawnSync } from "node:child_process";
import { type Figure, type Subject, speed } from "./figure";

const rounds = 7;
/** How long a figure runs before it counts, in milliseconds: the engine compiles what it sees often. */
const warmUp = 3000;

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
  const begun = performance.now();
  do await measure();
  while (performance.now() - begun < warmUp);
  const speedy = unit === "a second";
  const readings: number[] = [];
  const ratios: number[] = [];
  for (let round = 0; round < rounds; round++) {
    const fixed = yardstick();
    const reading = await measure();
    readings.push(reading);
    ratios.push(speedy ? reading / fixed : (reading * fixed) / 1000);
  }
  const value = median(readings);
  const within = budget === undefined || (speedy ? value >= budget : value <= budget);
  const verdict =
    budget === undefined ? "" : `  ${within ? "within" : "OVER"} the budget of ${digits(budget)}`;
  console.log(
    `${name.padEnd(40)}${digits(value).padStart(14)} ${unit.padEnd(9)}${digits(median(ratios)).padStart(9)} x${verdict}`,
  );
}

const subjects = import.meta.glob<Subject>("./bench/*.ts");
const [, script, name] = process.argv;
if (name) {
  const { default: figures, close } = await subjects[`./bench/${name}.ts`]();
  for (const figure of figures) await tell(figure);
  await close?.();
} else {
  // Each in a process of its own: code that has served one subject is slower for the next.
  for (const path of Object.keys(subjects)) {
    const subject = path.slice("./bench/".length, -".ts".length);
    spawnSync(process.execPath, [script, subject], { stdio: "inherit" });
  }
}
