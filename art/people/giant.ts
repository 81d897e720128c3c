import { c } from "../kit/palette";
import { draw } from "../kit/recipe";
import { smock } from "./bodies";
import { braids } from "./hair";
import { type Look, person } from "./person";

export const giant: Look = {
  skin: c.skin[3],
  trousers: c.skin[3],
  boots: c.earth[1],
  bulk: 2.1,
  parts: [smock(c.sand[2], c.blue[2], c.red[2]), braids(c.gold[2], c.red[2])],
};

draw("hero_giant", person(giant));
