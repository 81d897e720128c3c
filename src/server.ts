/**
 * Entry point of the game rules for the server, which replays and checks finished games. Before each call of
 * `outoutInit`, set `global_playmode`, `global_storymode` and `global_starttime` to the values of the game.
 */
import "./logic/kinds";
import { publishGlobals } from "./globals";

export { globals } from "./globals";
export { consoleOutput } from "./logic/core/console";
export { offlineSeedNumberList } from "./logic/core/random";
export { Engine, outoutInit, outoutRun } from "./logic/engine/engine";

publishGlobals();
