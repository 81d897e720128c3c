/**
 * The rules alone, for a server that checks games. Before each `outoutInit` it sets `global_playmode`,
 * `global_storymode` and `global_starttime` to those of the game.
 */
import "./logic/kinds";
import { publishGlobals } from "./globals";

export { globals } from "./globals";
export { talk } from "./logic/core/console";
export { offlineSeedNumberList } from "./logic/core/random";
export { Engine, outoutInit, outoutRun } from "./logic/engine/engine";

publishGlobals();
