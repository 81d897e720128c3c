import { draw } from "../kit/recipe";
import { ice } from "../terrain/ice";

draw("frozen", ice);
