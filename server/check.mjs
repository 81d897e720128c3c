// Replays one game with the bundled rules and reports whether it ends as the client claims. This runs in a worker
// thread, so that a forged game can't block or crash the server.
import { parentPort, workerData } from "node:worker_threads";

const { rules, hero, mode, seed, startTime, history, score, prngCount } = workerData;
const { Engine, globals, offlineSeedNumberList, outoutInit, outoutRun } = await import(rules);
Object.assign(globals, { global_playmode: mode, global_storymode: 0, global_starttime: startTime });
const engine = new Engine();
outoutInit(engine, hero, seed, offlineSeedNumberList(seed));
parentPort?.postMessage(outoutRun(engine, history, score, prngCount));
