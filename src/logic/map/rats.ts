import { CaveHabitat } from "./cave";

/** The building full of vermin. Like a cave, it can be flooded and can collapse. */
export class RatsHabitat extends CaveHabitat {}
