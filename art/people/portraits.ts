import { c } from "../kit/palette";
import { draw } from "../kit/recipe";
import { giant } from "./giant";
import { hood, ribbon } from "./hats";
import { heroes } from "./heroes";
import { type Look, portrait } from "./person";

const others: Record<string, Look> = {
  human_boy: heroes.hero,
  /** Without the ribbon, the girl and the boy would look alike in such a small picture. */
  human_girl: { ...heroes.hero_lady, parts: [...heroes.hero_lady.parts, ribbon(c.red[2])] },
  giant,
  /** The selkie in her sealskin. Without it she looks like any other woman. */
  selkie: { skin: c.skin[4], parts: [hood(c.stone[2])] },
};

draw("hero_portrait", ({ state }) => {
  const look = others[state] ?? heroes[`hero_${state}`];
  return look && portrait(look);
});
