import { globals } from "../../src/globals";
import "../../src/logic/kinds";
import { Log } from "../../src/logic/log/log";
import { Plot } from "../../src/logic/plot/plot";
import { log, plot, prng, setRun } from "../../src/logic/run";
import { enter } from "../../src/logic/testing/fixture";
import { wander } from "../../src/logic/testing/land";
import { type Figure, speed } from "../figure";

/**
 * Prepares a wide land at level 8, with as many beasts as appear there by themselves. The hero stands still in its
 * middle. The returned function runs one turn of this land, and returns how many souls are there.
 */
function wilderness(): () => number {
  globals.global_playmode = 5;
  const { map } = wander(42, 8, 24);
  prng.ledger = null;
  setRun({ log: new Log(true), plot: new Plot("human") });
  log.silent = true;
  plot.level = () => 8;
  enter(map, { hp: 999, hpMax: 999 });
  for (let turn = 0; turn < 300; turn++) map.tick();
  return () => {
    map.tick();
    return map.choir.soulCount;
  };
}

export default [
  { name: "turns of beasts in the wild", unit: "a second", measure: speed(wilderness()) },
] satisfies Figure[];
