import { expect, test } from "vitest";
import { creatures } from "../../../data/creatures";
import { keys } from "../../core/helpers";
import { Pos } from "../../core/pos";
import { enter, ground, put } from "../../testing/fixture";
import { stage } from "../../testing/stage";
import type { Tile } from "../../world/tile";
import { Beast } from "../beast";
import { Decision } from "./choice";
import { explore, survey } from "./survey";

test("the possible steps that are cached for each type of beast are the same as freshly computed ones", () => {
  stage({ plot: { baseRandomBeasts: () => [] } });
  const map = ground(["~~sn^", ".fd^~", "cf~.s", "nd.sc", "^n~fd"]);
  // One of the two buildings can be entered, and one grass square is hard to leave.
  for (const { x, y, type, own } of [
    { x: 1, y: 1, type: "building", own: { impassable: 0 } },
    { x: 2, y: 3, type: "building" },
    { x: 3, y: 2, type: "grass", own: { hardToExit: 2 } },
  ] as const) {
    Object.assign(map.getTile(new Pos(x, y)) as Tile, { statOverride: own, type });
  }
  const hero = enter(map);
  hero.tile.deleteSoul(hero);
  for (const type of keys(creatures)) {
    if (creatures[type].brainless) continue;
    const beast = new Beast(type, map);
    for (const landed of [0, 1]) {
      for (const { x, y } of map.getAllPos()) {
        put(beast, map, x, y).landed = landed;
        beast.struggle = { pos: beast.pos.newOffset(1, 1), count: 2, challenge: 2 };
        const choice = new Decision(beast, false, undefined, explore);
        survey(choice);
        const known = choice.options.flatMap(({ out, pos, traverse }) => (out ? [] : `${pos} ${traverse}`));
        const probed = map.getAdjacentTiles(beast.pos).flatMap((tile) => {
          const step = beast.traverse(beast.tile, tile, tile.pos);
          return step ? `${tile.pos} ${step}` : [];
        });
        expect(known).toEqual(probed);
      }
    }
    beast.tile.deleteSoul(beast);
  }
});
