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

/** In the order in which they are merged. */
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

/** Every sprite by name. A later table wins: the mirror is an item, not a creature. */
export const atlas: Atlas = Object.assign({}, atlas_base, ...Object.values(tables));

export const published = { atlas, ...tables };
