import { Item } from "../item/item";
import { Habitat } from "../map/habitat";
import { log, player, plot, prng, world } from "../run";
import { Soul } from "../soul/soul";

/** What is only for the eye, the console or the record of a finished game, and what counts on from game to game. */
const passing = new Set([
  ...["applyStruggleToState", "decoration", "imageChangeIcon", "imageLock", "posterHero", "posterIndex"],
  ...["ARCount", "shuffleCount", "ledger", "beastSeen", "itemSeen", "surprise", "current", "own"],
  // Some bags hold lines of talk, picked by the platform's chance.
  "grabBagMemory",
]);

/**
 * Everything that a replay must rebuild, as a list of paths with their values: two games are the same when these
 * are. Each object stands at its shortest path, and elsewhere only as a reference to it.
 */
export function portrait(): string[] {
  const ids = { soul: Soul.uniqueID, item: Item.uniqueID, splinter: Item.splinter };
  const lines: string[] = [];
  const paths = new Map<object, string>();
  const queue: [path: string, value: unknown][] = Object.entries({
    prng,
    ids,
    plot,
    player,
    world,
    flags: log.onetimeHash,
  });
  for (const [path, value] of queue) {
    if (value === undefined || typeof value === "function") continue;
    if (typeof value !== "object" || value === null) {
      lines.push(`${path}: ${value}`);
      continue;
    }
    // Empty lists may be shared, and tell nothing.
    if (Array.isArray(value) && !value.length) continue;
    const known = paths.get(value);
    if (known !== undefined) {
      lines.push(`${path} = ${known}`);
      continue;
    }
    paths.set(value, path);
    for (const [key, part] of parts(value)) queue.push([`${path}.${key}`, part]);
  }
  return lines;
}

function parts(value: object): [key: unknown, part: unknown][] {
  if (value instanceof Set) return [...value].map((part, i) => [i, part]);
  // The numbers of maps count on: their order tells as much.
  if (value === world.maps) return [...world.maps.values()].map((map, i) => [i, map]);
  if (value instanceof Map) return [...value];
  return Object.entries(value).filter(
    ([key]) => !passing.has(key) && !(key === "id" && value instanceof Habitat),
  );
}
