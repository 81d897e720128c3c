import { globals } from "../../src/globals";
import { offlineSeedNumberList } from "../../src/logic/core/random";
import { Engine, outoutInit, outoutRun } from "../../src/logic/engine/engine";
import { log } from "../../src/logic/run";
import { finishGame, heroes, type Start, startGame } from "../../src/logic/testing/play";
import { type Figure, speed } from "../figure";

/** A long game that reaches the highest level, with a hero who has 1000 hearts. */
const start: Start = { hero: "werewolf", seed: 1, playmode: 5, hearts: 1000 };
const history = finishGame(start).history.slice(0, 600);

function replay(): number {
  startGame(start, true).runSelf(history);
  return history.length;
}

/**
 * Returns the time in ms of the slowest input. Each input runs three times and only its fastest run counts, because
 * the machine itself may pause.
 */
function slowestInput(): number {
  const times = new Array<number>(history.length).fill(Number.POSITIVE_INFINITY);
  for (let round = 0; round < 3; round++) {
    const engine = startGame(start);
    for (let i = 0; i < history.length; i++) {
      const begun = performance.now();
      engine.play(history[i]);
      times[i] = Math.min(times[i], performance.now() - begun);
      log.getEvents(true);
    }
  }
  return Math.max(...times);
}

let finished: (ReturnType<typeof finishGame> & { hero: string; seed: number })[] | undefined;

function verify(): number {
  finished ??= heroes.map((hero, seed) => ({ hero, seed, ...finishGame({ hero, seed }) }));
  globals.global_playmode = 2;
  for (const { hero, seed, history, score, draws } of finished) {
    const engine = new Engine();
    outoutInit(engine, hero, seed, offlineSeedNumberList(seed).map(Number));
    if (outoutRun(engine, history, score, draws).error)
      throw new Error(`The check refused the game of the ${hero}.`);
  }
  return finished.length;
}

export default [
  { name: "inputs replayed", unit: "a second", measure: speed(replay), budget: 10_000 },
  { name: "slowest live input", unit: "ms", measure: slowestInput, budget: 16 },
  { name: "games verified", unit: "a second", measure: speed(verify) },
] satisfies Figure[];
