import { c } from "../kit/palette";
import { draw } from "../kit/recipe";
import { person } from "../people/person";
import { shortHair, shortSword, tunic } from "../people/wardrobe";

draw(
  "hero",
  person({
    skin: c.skin[3],
    sleeves: c.blue[2],
    trousers: c.earth[2],
    boots: c.earth[0],
    parts: [tunic(c.blue[2], c.earth[1]), shortHair(c.earth[2])],
    weapon: shortSword,
  }),
);
