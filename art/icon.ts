import { c } from "./kit/palette";
import { Raster } from "./kit/raster";
import { heroes } from "./people/heroes";
import { person } from "./people/person";

const unarmed = { ...heroes.hero_paladin, weapon: undefined, other: undefined };
const hero = person(unarmed)({ name: "icon", state: "south_still", width: 24, height: 24 }) as Raster;

/** The background colour of the icon. On phones it is a separate layer. */
export const ground = c.grass[2];
/** The icon without its background, for phones. Each phone cuts out the middle in its own shape. */
export const foreground = new Raster(27).draw(hero, 1, 5);
/** The complete icon: the hero's head and shoulders. */
export const icon = new Raster(16).paint(() => ground).draw(foreground.crop(5, 5, 16, 16));
