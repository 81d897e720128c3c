import { Pos } from "../../src/logic/core/pos";
import { Log } from "../../src/logic/log/log";
import { setRun } from "../../src/logic/run";
import { Beast } from "../../src/logic/soul/beast";
import { alter, enter, ground, put } from "../../src/logic/testing/fixture";
import { stage } from "../../src/logic/testing/stage";
import { type Figure, speed } from "../figure";

const side = 40;
const around = new Pos(0, 0).omniPos();

/**
 * Prepares a field with a rat or a goat on every other square. All of them are tame, so that none gets killed. The
 * returned function moves each beast once and returns the number of steps.
 */
function crowd(): () => number {
  stage({ plot: { tileHit: () => undefined } });
  setRun({ log: new Log(true) });
  const map = ground(Array.from({ length: side }, () => ".".repeat(side)));
  enter(map, {}, side / 2, side / 2);
  const beasts: Beast[] = [];
  for (let i = 1; i < side * side; i += 2) {
    const [x, y] = [Math.floor(i / side), i % side];
    if (map.getSoul(new Pos(x, y))) continue;
    beasts.push(put(alter(new Beast(i % 4 === 1 ? "rat" : "goat", map), { tame: 1 }), map, x, y));
  }
  let turn = 0;
  return () => {
    turn++;
    let steps = 0;
    for (const beast of beasts) {
      const { x, y } = around[(beast.id * 7 + turn * 3) % 8] as Pos;
      const dest = beast.pos.newOffset(x, y);
      if (!map.getTile(dest)) continue;
      map.move(beast, dest);
      steps++;
    }
    return steps;
  };
}

export default [
  { name: "steps on a crowded map", unit: "a second", measure: speed(crowd()) },
] satisfies Figure[];
