/** How a design frame was fitted into the window. */
export interface Fit {
  /** Window pixels for one unit of the frame. */
  scale: number;
  xOffset: number;
  yOffset: number;
}

/* The game frame, in game units: health bar, map view, inventory and level meter, one below the other. */
export const CELL_WIDTH = 64;
export const CELLS_PER_ROW = 5;
export const SCENE_WIDTH = CELL_WIDTH * CELLS_PER_ROW;
export const HUD_HEIGHT = 32;
export const INVENTORY_HEIGHT = 40;
export const COMPASS_BORDER_WIDTH = 6;
export const DIVIDER = 8;
export const UX_WIDTH = 4;
export const METER_HEIGHT = 64;
export const METER_WIDTH = 320;
export const TOTAL_WIDTH = SCENE_WIDTH + 2 * COMPASS_BORDER_WIDTH;
export const TOTAL_HEIGHT =
  HUD_HEIGHT + DIVIDER + TOTAL_WIDTH + DIVIDER + INVENTORY_HEIGHT + DIVIDER + METER_HEIGHT;

/** The pixels of a sheet cell that fills one map cell. */
export const baseTilePixels = 32;

/** The frame's picture, seen from the frame: it juts out on all sides. */
export const framePicture = { x: -2, y: -5, width: 336, height: 504 };

/**
 * Canvas pixels for one window pixel: at least as many as the screen has, and a whole number of them for each
 * pixel of a sheet, which is two game units wide. So pixel art stays even, and text sharp, at every scale.
 */
export function drawingResolution(multiplier: number, pixelRatio = globalThis.devicePixelRatio): number {
  const sheetPixel = 2 * multiplier;
  return Math.ceil(sheetPixel * (pixelRatio || 1)) / sheetPixel || 1;
}

/** Where the game frame lies. All but the window's size is in game units of `MULTIPLIER` window pixels. */
export type Dimensions = ReturnType<typeof gameDimensions>;

/** Where the menus lie: everything in window pixels, `MULTIPLIER` of them to a unit of the 200 by 311 frame. */
export type MenuDimensions = ReturnType<typeof menuDimensions>;

export function gameDimensions({ scale, xOffset, yOffset }: Fit, windowWidth: number, windowHeight: number) {
  return {
    CELL_WIDTH,
    CELLS_PER_ROW,
    SCENE_WIDTH,
    COMPASS_BORDER_WIDTH,
    HUD_HEIGHT,
    TOTAL_WIDTH,
    TOTAL_HEIGHT,
    MULTIPLIER: scale,
    METER_WIDTH,
    METER_HEIGHT,
    WIDTH_OFFSET: xOffset / scale,
    // So the frame's picture lies in the middle, and a low window shows its upper bar too.
    HEIGHT_OFFSET: yOffset / scale + 3,
    INVENTORY_HEIGHT,
    DIVIDER,
    UX_WIDTH,
    // What changes with the window: how fine it is drawn, and the part of the scene that shows, in window pixels.
    RESOLUTION: drawingResolution(scale),
    WINDOW_LEFT: 0,
    WINDOW_TOP: 0,
    WINDOW_WIDTH: windowWidth,
    WINDOW_HEIGHT: windowHeight,
  };
}

/** What the window has left of the game frame and above it, in game units. */
export function margins(dimensions: Dimensions): { left: number; above: number } {
  const { WIDTH_OFFSET, HEIGHT_OFFSET, WINDOW_LEFT, WINDOW_TOP, MULTIPLIER } = dimensions;
  return { left: WIDTH_OFFSET - WINDOW_LEFT / MULTIPLIER, above: HEIGHT_OFFSET - WINDOW_TOP / MULTIPLIER };
}

/** Returns the top left corner of the hero's cell, in game units. The camera keeps its target there. */
export function cameraBase({ WIDTH_OFFSET, HEIGHT_OFFSET }: Dimensions) {
  return {
    ANIM_BASEX: WIDTH_OFFSET + COMPASS_BORDER_WIDTH + 2 * CELL_WIDTH,
    ANIM_BASEY: HEIGHT_OFFSET + HUD_HEIGHT + DIVIDER + COMPASS_BORDER_WIDTH + 2 * CELL_WIDTH,
  };
}

export function menuDimensions({ scale, xOffset, yOffset }: Fit) {
  const m = 3 * scale;
  return {
    CELL_WIDTH: 64 * m,
    CELLS_PER_ROW: 3,
    SCENE_WIDTH: 192 * m,
    COMPASS_BORDER_WIDTH: 4 * m,
    HUD_HEIGHT: 16 * m,
    TOTAL_WIDTH: 200 * m,
    TOTAL_HEIGHT: 311 * m,
    MULTIPLIER: m,
    METER_WIDTH: 32 * m,
    METER_HEIGHT: 192 * m,
    WIDTH_OFFSET: xOffset,
    HEIGHT_OFFSET: yOffset,
    DIVIDER: 3 * m,
  };
}
