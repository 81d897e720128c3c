import { Hold } from "./hold";
import { CELL_WIDTH } from "./layout";
import type { Tap, TapListener } from "./screen";

/** Row and column. */
type Offsets = { x: number; y: number };
/** Right and down. */
type Point = { x: number; y: number };

/** What a release on the cell at these offsets asks for: one step, and what the cell says beyond it. */
export function stepTowards({ x, y }: Offsets): [row: number, column: number, tap: Tap] {
  const step = { x: Math.sign(x), y: Math.sign(y) };
  const far = Math.max(Math.abs(x), Math.abs(y)) > 1;
  if (!far) return [step.x, step.y, {}];
  if (!x || !y || Math.abs(x) === Math.abs(y)) return [step.x, step.y, { overshoot: true }];
  // A knight's move away lies between the straight and the diagonal step.
  const straight = Math.abs(x) > Math.abs(y) ? { x: step.x, y: 0 } : { x: 0, y: step.y };
  return [step.x, step.y, { ambiguous: [straight, step] }];
}

/** What the map must tell for a tap to count. */
export interface TapGate {
  worldVisible(): boolean;
  busy(): boolean;
  listener(): TapListener | null;
}

/** Turns presses and releases on the map into steps and calls for help. */
export class Taps {
  readonly hold = new Hold();
  /** The press at hand came while something played, or has become a question: its release is no step. */
  private spent = false;

  constructor(private readonly gate: TapGate) {}

  /** Taps are told in game units from the corner of the hero's cell. */
  onTapWorld(at: Point): void {
    const { gate } = this;
    if (!gate.worldVisible()) return;
    const { x, y } = cellAt(at);
    this.spent = gate.busy();
    this.hold.press(() => {
      this.spent = true;
      gate.listener()?.(x, y, { hold: true });
    });
  }

  onReleaseWorld(at: Point): void {
    if (!this.gate.worldVisible()) return;
    this.hold.cancel();
    if (!this.spent) this.send(stepTowards(cellAt(at)));
  }

  /** A release on a compass arrow's cell. It always names one step, so that the hero moves. */
  externalReleaseWorld(x: number, y: number): void {
    if (!this.gate.worldVisible()) return;
    const [row, column, { overshoot, ambiguous }] = stepTowards({ x, y });
    this.send([row, column, overshoot || ambiguous ? { overshoot: true } : {}]);
  }

  private send([row, column, tap]: [number, number, Tap]): void {
    if (!this.gate.busy()) this.gate.listener()?.(row, column, tap);
  }
}

/** The cell of the tap grid under a pointer, as offsets from the hero's. */
function cellAt({ x, y }: Point): Offsets {
  const cell = (at: number) => Math.min(Math.max(Math.floor(at / CELL_WIDTH), -2), 2);
  return { x: cell(y), y: cell(x) };
}
