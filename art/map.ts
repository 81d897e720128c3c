// Draws a map of a real game as the game shows it, and prints where the picture is saved.
//   npx tsx art/map.ts                                  the open map around the start
//   npx tsx art/map.ts --type=map_inn --seed=7 --hero=pirate  another map, seed or hero
//   npx tsx art/map.ts --radius=2 --at=10,-4 --scale=6  squares in each direction, middle square, enlargement
import type { MapName } from "../src/data/maps";
import { Pos } from "../src/logic/core/pos";
import type { Habitat } from "../src/logic/map/habitat";
import { log, player } from "../src/logic/run";
import { put } from "../src/logic/testing/fixture";
import { startGame } from "../src/logic/testing/play";
import { Visit } from "../src/logic/testing/visit";
import { LAYER_ORDER, layerOffset, layerOffsetExceptions } from "../src/render/layers";
import { Raster } from "./kit/raster";
import { look, show } from "./kit/show";

const option = (name: string, normal: string) =>
  process.argv.find((word) => word.startsWith(`--${name}=`))?.slice(name.length + 3) ?? normal;
const type = option("type", "") as MapName | "";
const seed = Number(option("seed", "1"));
const hero = option("hero", "human");
const radius = Number(option("radius", "6"));
const [row, column] = option("at", "0,0").split(",").map(Number);

function open(): Habitat {
  if (type) {
    const { store } = new Visit(type, hero, seed);
    put(player, store);
    return store;
  }
  startGame({ hero, seed });
  const { map } = player;
  // Reveal the whole area, as if the hero had walked there.
  for (let x = row - radius; x <= row + radius; x += 2)
    for (let y = column - radius; y <= column + radius; y += 2)
      for (const at of map.revealPos(new Pos(x, y))) map.reveal(at, new Pos(x, y), player);
  return map;
}

const pictures = new Map<string, Raster | undefined>();
async function picture(name: string, state?: string | null) {
  const key = `${name} ${state}`;
  if (!pictures.has(key)) pictures.set(key, await look(name, state ?? undefined));
  return pictures.get(key);
}

const map = open();
const scene = new Raster(32 * (2 * radius + 1));
for (const layer of LAYER_ORDER) {
  for (let x = -radius; x <= radius; x++) {
    for (let y = -radius; y <= radius; y++) {
      const pos = new Pos(row + x, column + y);
      const tile = map.getTile(pos);
      if (!tile) continue;
      tile.visible = true;
      const snap = log.tileSnap(map, pos) as unknown as Record<string, unknown>;
      const shown = snap?.[layer];
      if (!shown) continue;
      const { name, state } = (typeof shown === "string" ? { name: shown } : shown) as {
        name: string;
        state?: string;
      };
      const raster = await picture(name, state ?? (snap.state as string));
      if (!raster) continue;
      const [down, right] = (!layerOffsetExceptions.has(name) && layerOffset[layer]) || [0, 0];
      const left = (32 - raster.width + right) / 2;
      const top = (32 - raster.height + down) / 2;
      scene.draw(raster, (y + radius) * 32 + left, (x + radius) * 32 + top);
    }
  }
}
show(scene.enlarge(Number(option("scale", "3"))), "map.png");
