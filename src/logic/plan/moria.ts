import type { Pos as Cell } from "../core/pos";
import { Pos } from "../core/pos";
import { shuffle } from "../core/random";
import { CaveHabitat } from "../map/cave";
import type { Habitat } from "../map/habitat";
import type { HabitatOptions } from "../map/record";
import { player, plot, prng } from "../run";
import { DungeonPlan } from "./dungeon";
import { Plan } from "./plan";
