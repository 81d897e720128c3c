import { CaveHabitat } from "./cave";

/** The rat-infested building. Like a cave, it can be flooded and can collapse. */
export class RatsHabitat extends CaveHabitat {}
