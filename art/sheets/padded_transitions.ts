import { draw } from "../kit/recipe";
import { quarter, type Side } from "../terrain/edges";
import { grass } from "../terrain/grass";

draw(["grass_N", "grass_E", "grass_S", "grass_W"], ({ name, state }) =>
  state === "grass" ? quarter(name.at(-1) as Side, grass) : undefined,
);
