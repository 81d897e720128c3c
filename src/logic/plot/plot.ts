import { PlotCompany } from "./company";

/** The run's director: it decides what the hero finds, and tells the quests what happens. */
export class Plot extends PlotCompany {}
