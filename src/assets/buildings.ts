import { type Atlas, grid, sprites } from "./entry";

const building = sprites("padded_buildings", 32, 32, "deco_building");
const at = grid(32, 32, 1);

/** The buildings of the open map, which stand on grass. */
export const atlas_padded_buildings: Atlas = {
  building_decoration: building({ idle: at(0, 0) }),
  cave_decoration: building({ idle: at(1, 0) }),
  cave_decoration_alt_1: building({ idle: at(7, 0) }),
  hut_decoration: building({ idle: at(2, 0) }),
  hut_decoration_alt_1: building({ idle: at(8, 0) }),
  inn_decoration: building({ idle: at(3, 0) }),
  inn_decoration_alt_1: building({ idle: at(7, 1) }),
  shop_decoration: building({ idle: at(4, 0) }),
  castle_decoration: building({ idle: at(0, 1) }),
  gauntlet_decoration: building({ idle: at(0, 1) }),
  temple_decoration: building({ idle: at(1, 1) }),
  library_decoration: building({ idle: at(2, 1) }),
  field_decoration: building({ idle: at(3, 1) }),
  barn_decoration: building({ idle: at(5, 1) }),
  cornfield_decoration: building({ idle: at(6, 1) }),
  stairs_down_decoration: building({ idle: at(8, 1) }),
  heaven_decoration: building({ idle: at(1, 2) }),
};
