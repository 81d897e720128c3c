/** What the map is drawn in, bottom to top. Render events and snapshots name these. */
export const LAYER_ORDER = [
  "terrain_N",
  "terrain_E",
  "terrain_S",
  "terrain_W",
  "decoration",
  "fade",
  "trap",
  "big_item",
  "soulprop_low",
  "soul",
  "soulprop_high",
  "item",
  "status",
  "staticStatus",
  "effects",
  "heart",
] as const;

export type Layer = (typeof LAYER_ORDER)[number];

/** These lie in the terrain container, which takes the taps; all others in the world above it, which takes none. */
export const terrainLayer = new Set<string | undefined>(["terrain_N", "terrain_S", "terrain_E", "terrain_W"]);

/** These stay with the hero while the map moves beneath. */
export const STATIC_LAYERS = new Set<string | undefined>(["staticStatus", "soulprop_low", "soulprop_high"]);

/** Views here keep the size that their maker gives, and are not centred in a cell. */
export const correctOmit = new Set<string | undefined>(["heart"]);

/** Further shift of the views of a layer, vertical then horizontal. */
export const layerOffset: Partial<Record<string, [number, number]>> = { item: [16, 16], big_item: [16, 16] };

/** Items that stand in the middle of their cell all the same. */
export const layerOffsetExceptions = new Set([
  "gravestone",
  "shuriken",
  "chest_0",
  "chest",
  "chest_2",
  "chest_3",
  "chest_4",
]);

/** The name under which the view of one thing is known: events, snapshots and the camera's target agree on it. */
export function composeViewId(
  layer: string,
  x: number,
  y: number,
  asset: string,
  unique: number | string,
  mapId: number | undefined,
): string {
  return `${layer}_${STATIC_LAYERS.has(layer) ? "noMap" : mapId}_${x}_${y}_${asset}_${unique}`;
}
