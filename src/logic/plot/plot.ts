import { PlotSpecialTalk } from "./specialTalk";

/**
 * Directs the current game: it decides which buildings, quests, creatures and loot the hero finds, and passes the
 * game's events on to the quests. Its methods are spread over a chain of base classes in this folder, which begins
 * with `PlotRecord`.
 */
export class Plot extends PlotSpecialTalk {}
