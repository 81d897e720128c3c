import { c } from "../kit/palette";
import { draw } from "../kit/recipe";
import { giant } from "./giant";
import { hood } from "./hats";
import { heroes } from "./heroes";
import { type Look, portrait } from "./person";

const others: Record<string, Look> = {
  human_boy: heroes.hero,
  human_girl: heroes.hero_lady,
  giant,
  /** In her sealskin: ashore she looks like anybody. */
  selkie: { skin: c.skin[4], parts: [hood(c.stone[2])] },
};

draw("hero_portrait", ({ state }) => {
  const look = others[state] ?? heroes[`hero_${state}`];
  return look && portrait(look);
});
