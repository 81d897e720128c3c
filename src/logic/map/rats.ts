import { CaveHabitat } from "./cave";

/** The rat-infested building, which floods and caves in like a cave. */
export class RatsHabitat extends CaveHabitat {}
