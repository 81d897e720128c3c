import { type AtlasCell, atlas } from "../../src/assets";
import { c } from "../kit/palette";
import type { Raster } from "../kit/raster";
import { draw } from "../kit/recipe";
import { glint, middle } from "./air";
import { fire, ice, nature, water, wind } from "./elements";
import { clock, confuse, death, heal, sleep } from "./minds";

/** Draws one moment of a spell. `time` goes from 0 to 1, and `frame` counts from 0. */
type Spell = (time: number, frame: number) => Raster;

const spells: Record<string, Spell> = {
  water_spell: water,
  fire_spell: fire,
  heal_spell: heal,
  wind_spell: wind,
  confuse_spell: confuse,
  nature_spell: nature,
  ice_spell: ice,
  time_spell: clock,
  sleep_spell: sleep,
  death_spell: death,
};

for (const [name, spell] of Object.entries(spells)) {
  const { states } = atlas[name];
  const last = (states.exploding as string[]).length - 1;
  const [rest, first] = [states.idle, states.f0] as AtlasCell[];
  // If the resting state has a picture of its own, it shows the spell at full strength.
  const still = rest.x === first.x && rest.y === first.y ? 0 : Math.round(last * 0.4);
  draw(name, ({ state }) => {
    const frame = state === "idle" ? still : Number(state.slice(1));
    const raster = spell(Math.min(1, frame / last), frame);
    // If a frame is empty, as at the start and the end, draw a spark.
    return raster.pixels.some((colour) => colour) ? raster : glint(raster, middle, middle, 1, c.gold[4]);
  });
}
