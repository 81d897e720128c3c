import {
  COMPASS_BORDER_WIDTH,
  DIVIDER,
  HUD_HEIGHT,
  INVENTORY_HEIGHT,
  METER_HEIGHT,
  TOTAL_WIDTH,
  UX_WIDTH,
} from "./layout";

/** From the text to the outer edge of its box. */
export const textBorder = 8;
/** From the text to the edge of the box's fill. */
export const innerBorder = 5;
const boxIndentFudge = 7.5;
/** A hint that leaves less beside it has its hostess over its left end. */
const hostessEdgeBuffer = 30;

/** The text area of every speech box. */
export const speechArea = {
  width: TOTAL_WIDTH - 2 * (COMPASS_BORDER_WIDTH + UX_WIDTH),
  height: INVENTORY_HEIGHT + DIVIDER + METER_HEIGHT + UX_WIDTH,
};

/** Width at which a text wraps, in per cent of the game frame. */
const minitutorialPositionWidthPercents: Record<string, number> = { topRight: 75, center: 60 };

export function wrapWidth(position: string): number {
  const percent = minitutorialPositionWidthPercents[position] ?? 98;
  return (TOTAL_WIDTH * percent) / 100 - (position === "speech" ? 10 : 0);
}

/** Narrows a text in steps of 5 units for as long as it keeps its number of lines. */
export function tighten(wrap: number, multiplier: number, heightAt: (wrap: number) => number): number {
  const steps = Math.ceil(10 * multiplier) - 1;
  let height = heightAt(wrap);
  let width = wrap;
  for (let step = 0; step < steps; step++) {
    width -= 5;
    const next = heightAt(width);
    if (next > height) break;
    height = next;
  }
  return width + 5;
}

/** The corner of a text of this size, in game units from the frame's corner. */
export function textCorner(position: string, width: number, height: number): { x: number; y: number } {
  const [boxWidth, boxHeight] = [width + 2 * textBorder, height + 2 * textBorder];
  const x = COMPASS_BORDER_WIDTH + (TOTAL_WIDTH - boxWidth) / 2;
  const map = HUD_HEIGHT + DIVIDER;
  switch (position) {
    case "topRight":
      return { x: TOTAL_WIDTH - boxWidth - boxIndentFudge, y: boxIndentFudge };
    case "health":
      return { x: COMPASS_BORDER_WIDTH + boxIndentFudge, y: map };
    case "inventory":
      return { x, y: map + DIVIDER + TOTAL_WIDTH - boxHeight - 30 };
    case "bottom":
      return { x, y: map + TOTAL_WIDTH + UX_WIDTH - boxHeight };
    case "seenBottom":
      return { x, y: map + DIVIDER + TOTAL_WIDTH + UX_WIDTH + INVENTORY_HEIGHT };
    case "center":
      return { x, y: map + COMPASS_BORDER_WIDTH + (TOTAL_WIDTH - boxHeight) / 2 };
    case "speech":
      return { x: COMPASS_BORDER_WIDTH + UX_WIDTH, y: map + TOTAL_WIDTH };
    default:
      return { x, y: 0 };
  }
}

type Area = { x: number; y: number; width: number; height: number };

/** Where the hostess flutters: beside the text, below a box at the top and above any other. */
export function hostessCorner(text: Area, hostessWidth: number, hostessHeight: number) {
  const { x, y, width, height } = text;
  const right = TOTAL_WIDTH - x - width;
  let across = hostessEdgeBuffer;
  if (x >= hostessEdgeBuffer || right >= hostessEdgeBuffer) {
    across = x > right ? x - 0.6 * hostessWidth : x + width - 0.7 * hostessWidth;
  }
  return { x: across, y: y < 60 ? y + height - 0.1 * hostessHeight : y - 1.2 * hostessHeight };
}

/** How far a pointer swings back at this tick, in units. It rests for 30 ticks of 50, then makes two swings. */
export function bounceStep(level: number): number {
  if (level % 50 < 30) return 0;
  return level % 10 < 5 ? 2 : -2;
}
