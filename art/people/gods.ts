import { c } from "../kit/palette";
import { draw } from "../kit/recipe";
import { moreArms } from "./bodies";
import { tunic } from "./clothes";
import { slick } from "./hair";
import { fire, tiara } from "./hats";
import { wrath } from "./heads";
import { trident } from "./held";
import { person } from "./person";

draw(
  "asura",
  person({
    skin: c.blue[2],
    trousers: c.red[1],
    boots: c.gold[2],
    face: wrath(c.blue[2]),
    parts: [
      fire(c.red[2], c.gold[3]),
      moreArms(c.blue[1], c.gold[3]),
      tunic(c.red[1], c.gold[2]),
      // The hair isn't drawn from the front, because it would cover the third eye.
      { ...slick(c.stone[0]), south: "" },
      tiara(c.gold[3], c.red[2]),
    ],
    weapon: trident,
  }),
);
