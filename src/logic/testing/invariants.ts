import { player, world } from "../run";

/**
 * Describes the first error in the state of the game, such as a dead soul that still acts. Returns undefined if there
 * is none.
 */
export function findBrokenInvariant(): string | undefined {
  for (const map of world.maps.values()) {
    for (const soul of map?.choir.souls.values() ?? []) {
      const { type, tile, pos } = soul;
      const where = `${soul.map.type} ${pos}`;
      if (soul.dead()) return `A dead ${type} goes on acting: ${where}.`;
      if (!tile?.souls.includes(soul)) return `A ${type} acts, and stands nowhere: ${where}.`;
      // The hunters of the `moria` quest can appear on occupied squares. They step apart afterwards.
      if (tile.souls.length > 1 && !tile.souls.some(({ quest }) => quest === "moria"))
        return `Together on a square: ${tile.souls.map((each) => each.type)}, ${where}.`;
    }
  }
  const dead = player.tameList.find((friend) => friend.dead());
  return dead && `A dead ${dead.type} is still a companion.`;
}
