// Plays one game by the rules' bundle, and says whether it came to the claimed end. It runs in a thread of its own,
// so that no game that a client makes up can hold up the server, or end it.
import { parentPort, workerData } from "node:worker_threads";

const { rules, hero, mode, seed, startTime, history, score, prngCount } = workerData;
const { Engine, globals, offlineSeedNumberList, outoutInit, outoutRun } = await import(rules);
Object.assign(globals, { global_playmode: mode, global_storymode: 0, global_starttime: startTime });
const engine = new Engine();
outoutInit(engine, hero, seed, offlineSeedNumberList(seed));
parentPort?.postMessage(outoutRun(engine, history, score, prngCount));
