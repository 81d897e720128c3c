/** The layers of the map, from bottom to top. Render events and snapshots use these names. */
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

/** The layers in the terrain container. All other layers are in the world container above it. */
export const terrainLayer = new Set<string | undefined>(["terrain_N", "terrain_S", "terrain_E", "terrain_W"]);

/** The layers that stay with the hero while the map moves. */
export const STATIC_LAYERS = new Set<string | undefined>(["staticStatus", "soulprop_low", "soulprop_high"]);

/** Layers whose views keep the size with which they were created, and aren't centred in their cell. */
export const correctOmit = new Set<string | undefined>(["heart"]);

/** Additional offset of the views in a layer, in game units: first vertical, then horizontal. */
export const layerOffset: Partial<Record<string, [number, number]>> = { item: [16, 16], big_item: [16, 16] };

/** Items that are drawn in the middle of their cell, without the offset of their layer. */
export const layerOffsetExceptions = new Set([
  "gravestone",
  "shuriken",
  "chest_0",
  "chest",
  "chest_2",
  "chest_3",
  "chest_4",
]);

/** Returns the id of a view. Events, snapshots and the camera use it to find the same view. */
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
