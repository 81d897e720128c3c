import { c } from "./kit/palette";
import { Raster } from "./kit/raster";
import { heroes } from "./people/heroes";
import { person } from "./people/person";

const unarmed = { ...heroes.hero_paladin, weapon: undefined, other: undefined };
const hero = person(unarmed)({ name: "icon", state: "south_still", width: 24, height: 24 }) as Raster;

/** Behind the hero. A phone lays it below by itself. */
export const ground = c.grass[2];
/** For a phone, which shows the middle of it in a shape of its own. */
export const foreground = new Raster(27).draw(hero, 1, 5);
/** The game's icon wherever it stands alone: the hero's head and shoulders. */
export const icon = new Raster(16).paint(() => ground).draw(foreground.crop(5, 5, 16, 16));
