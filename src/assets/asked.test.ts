import { readdirSync, readFileSync } from "node:fs";
import { expect, it } from "vitest";
import { getSquarePosArray } from "../logic/core/helpers";
import { log, player } from "../logic/run";
import { heroes, randomPlayer, startGame } from "../logic/testing/play";
import { atlas } from ".";

/**
 * Yields the sprites that the screen would show now, including those in the help texts of the squares around the
 * hero.
 */
function* shown(): Generator<unknown> {
  const { map, pos } = player;
  for (const { delta } of log.getEvents(true)) yield delta.name;
  for (const row of Object.values(log.snapshot())) {
    for (const tile of Object.values(row)) {
      if (!tile) continue;
      const { soul, soulprop_low, soulprop_high, item, big_item, trap, decoration } = tile;
      yield* [tile.terrain_N, tile.terrain_E, tile.terrain_S, tile.terrain_W];
      yield* [soul, soulprop_low, soulprop_high, item, big_item, trap, decoration];
    }
  }
  yield* log.getInventory().items;
  for (const { icon } of log.getActions()) yield icon;
  const health = log.getHealthUpdate(true);
  yield* [health?.special, health?.questStatus, health?.steed];
  for (const { image } of log.worldMap(map, pos).data) yield image;
  for (const at of getSquarePosArray(pos, 1)) {
    log.tutorialPrep(map.getTile(at), true);
    const scene = log.consumeCutscene();
    yield* [
      scene?.terrain,
      scene?.decoration,
      scene?.fgChar,
      scene?.bgChar,
      scene?.thought1,
      scene?.thought2,
    ];
  }
}

it("the sprite atlas has every picture that is shown during a game", () => {
  const missing = new Set<string>();
  const look = () => {
    for (const one of shown()) {
      const name = (one as { name?: string } | undefined)?.name ?? one;
      if (name && !atlas[name as string]) missing.add(JSON.stringify(name));
    }
  };
  for (const [seed, hero] of heroes.entries()) {
    const engine = startGame({ hero, seed, playmode: 1 + (seed % 5), hearts: 100 });
    const next = randomPlayer(seed);
    for (const _ of engine.scenes()) look();
    for (let n = 0; n < 40 && !player.dead(); n++)
      for (const _ of engine.follow(engine.applyCode(next()))) if (!player.dead()) look();
  }
  expect([...missing]).toEqual([]);
});

it.each([
  ["rendering code requests by name", "render", /getTexture\(\s*"([^"]+)"/g, "world_button"],
  ["compass shows", "logic", /\bicon: "([^"]+)"/g, "shack"],
])("the sprite atlas has every picture that the %s", (_, room, pattern, known) => {
  const folder = new URL(`../${room}/`, import.meta.url);
  const files = readdirSync(folder, { recursive: true, encoding: "utf8" }).filter((file) =>
    /(?<!test)\.ts$/.test(file),
  );
  const names = files.flatMap((file) =>
    [...readFileSync(new URL(file, folder), "utf8").matchAll(pattern)].map(([, name]) => name),
  );
  expect(names).toContain(known);
  expect(names.filter((name) => !atlas[name])).toEqual([]);
});
