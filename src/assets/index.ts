import { atlas_base } from "./base";
import { atlas_padded_buildings } from "./buildings";
import { atlas_castle_anims } from "./castle";
import { atlas_critters } from "./critters";
import { atlas_padded_effects } from "./effects";
import type { Atlas } from "./entry";
import { atlas_goodies } from "./goodies";
import { atlas_icons } from "./icons";
import { atlas_items } from "./items";
import { atlas_misc } from "./misc";
import { atlas_terrain } from "./terrain";
import { atlas_padded_transitions } from "./transitions";

export type { Atlas, AtlasCell, AtlasEntry } from "./entry";

/** The tables, in the order in which they are merged into `atlas`. */
const tables = {
  atlas_terrain,
  atlas_goodies,
  atlas_critters,
  atlas_padded_effects,
  atlas_padded_transitions,
  atlas_padded_buildings,
  atlas_misc,
  atlas_items,
  atlas_icons,
  atlas_castle_anims,
};

/**
 * All sprites of the game by name. Each entry says on which sheet the pictures are, and where. The code in `art/`
 * draws the sheets from these tables. If two tables contain the same name, the later one wins. For example, `mirror`
 * comes from `atlas_items`.
 */
export const atlas: Atlas = Object.assign({}, atlas_base, ...Object.values(tables));

export const consoleHelpers = { atlas, ...tables };
