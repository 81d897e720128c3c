import { expect, test } from "vitest";
import { globals } from "../../globals";
import { player } from "../run";
import { Beast } from "../soul/beast";
import { playGame } from "../testing/play";

test("debug switches affect only games that are played while the switches are on", () => {
  const play = () => playGame({ hero: "human", seed: 5, hearts: 50 }, 40);
  const plain = play();
  const off = { ...globals };
  try {
    Object.assign(globals, { DEBUGSHOP: "map_inn", DEBUGLOOT: "key", DEBUGHIDE: 1 });
    play();
    const { map } = player;
    const root = map.isOpenMap() ? map : map.getRoot();
    expect(root.getMapCount("map_inn")).toBeGreaterThan(1);
    const beast = new Beast("butterfly", map);
    expect([beast.loot()?.type, beast.hide("grass")]).toEqual(["key", 1]);
  } finally {
    Object.assign(globals, off);
  }
  expect(play()).toEqual(plain);
});
