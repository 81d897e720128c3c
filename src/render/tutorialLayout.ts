import {
  COMPASS_BORDER_WIDTH,
  DIVIDER,
  HUD_HEIGHT,
  INVENTORY_HEIGHT,
  METER_HEIGHT,
  TOTAL_WIDTH,
  UX_WIDTH,
} from "./layout";

/** Space between a text and the outer edge of its box, in game units. */
export const textBorder = 8;
/** Space between a text and the border of its box, in game units. */
export const innerBorder = 5;
const boxIndentFudge = 7.5;
/**
 * Space that the fairy needs beside a hint, in game units. If there is less, she is drawn near the left end of the
 * box.
 */
const hostessEdgeBuffer = 30;

/** Size of the text area in every speech box, in game units. */
export const speechArea = {
  width: TOTAL_WIDTH - 2 * (COMPASS_BORDER_WIDTH + UX_WIDTH),
  height: INVENTORY_HEIGHT + DIVIDER + METER_HEIGHT + UX_WIDTH,
};

/** Width at which a hint's text wraps, in percent of the game frame, for each position of the hint. */
const minitutorialPositionWidthPercents: Record<string, number> = { topRight: 75, center: 60 };

export function wrapWidth(position: string): number {
  const percent = minitutorialPositionWidthPercents[position] ?? 98;
  return (TOTAL_WIDTH * percent) / 100 - (position === "speech" ? 10 : 0);
}

/**
 * Returns a smaller width for a text. The width is reduced in steps of 5 units as long as the text doesn't get
 * taller.
 */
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

/** Returns the position of a text with the given size, in game units from the corner of the game frame. */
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

/**
 * Returns the position of the fairy beside a text. She is below a box at the top of the frame, and above any other
 * box.
 */
export function hostessCorner(text: Area, hostessWidth: number, hostessHeight: number) {
  const { x, y, width, height } = text;
  const right = TOTAL_WIDTH - x - width;
  let across = hostessEdgeBuffer;
  if (x >= hostessEdgeBuffer || right >= hostessEdgeBuffer) {
    across = x > right ? x - 0.6 * hostessWidth : x + width - 0.7 * hostessWidth;
  }
  return { x: across, y: y < 60 ? y + height - 0.1 * hostessHeight : y - 1.2 * hostessHeight };
}

/**
 * Returns how far a pointer moves in this tick, in game units. In each cycle of 50 ticks it rests for 30, and then
 * swings twice.
 */
export function bounceStep(level: number): number {
  if (level % 50 < 30) return 0;
  return level % 10 < 5 ? 2 : -2;
}
