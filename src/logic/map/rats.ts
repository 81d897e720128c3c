import { CaveHabitat } from "./cave";

/** The rat-infested building. It can be flooded and can cave in, like a cave. */
export class RatsHabitat extends CaveHabitat {}
