import type { Pos } from "./pos";

export type Cardinal =
  | "N"
  | "NNE"
  | "NE"
  | "ENE"
  | "E"
  | "ESE"
  | "SE"
  | "SSE"
  | "S"
  | "SSW"
  | "SW"
  | "WSW"
  | "W"
  | "WNW"
  | "NW"
  | "NNW";

/**
 * A neighbouring square, by its row and column offset. `direction` is the side of the current square on which the
 * neighbour lies.
 */
export interface Edge {
  row: number;
  column: number;
  direction: "top" | "right" | "bottom" | "left";
}

/**
 * Returns which of sixteen compass directions leads from `posFrom` to `posTo`, or null if both are the same square.
 */
export function cardinality(posFrom: Pos, posTo: Pos): Cardinal | null {
  const dx = posFrom.x - posTo.x;
  const dy = posFrom.y - posTo.y;
  if (!dx) return dy ? (dy > 0 ? "W" : "E") : null;
  if (!dy) return dx > 0 ? "N" : "S";
  const corner = `${dx > 0 ? "N" : "S"}${dy > 0 ? "W" : "E"}` as const;
  const rows = Math.abs(dx);
  const columns = Math.abs(dy);
  if (rows === columns) return corner;
  return `${columns > rows ? corner[1] : corner[0]}${corner}` as Cardinal;
}

/**
 * Returns the direction that a soul faces when it moves. It is "S" for every square further south, even a diagonal
 * one.
 */
export function southyCardinality(posFrom: Pos, posTo: Pos): "S" | "W" | "E" | "N" {
  if (posFrom.x < posTo.x) return "S";
  if (posTo.y < posFrom.y) return "W";
  return posTo.y > posFrom.y ? "E" : "N";
}

const edge = (row: number, column: number, direction: Edge["direction"]): Edge => ({
  row,
  column,
  direction,
});

export const cardinalsToEdges: Record<Cardinal, Edge[]> = {
  N: [edge(-1, 0, "top")],
  NNE: [edge(-1, 1, "top")],
  NE: [edge(-1, 1, "top"), edge(-1, 1, "right")],
  ENE: [edge(-1, 1, "right")],
  E: [edge(0, 1, "right")],
  ESE: [edge(1, 1, "right")],
  SE: [edge(1, 1, "right"), edge(1, 1, "bottom")],
  SSE: [edge(1, 1, "bottom")],
  S: [edge(1, 0, "bottom")],
  SSW: [edge(1, -1, "bottom")],
  SW: [edge(1, -1, "bottom"), edge(1, -1, "left")],
  WSW: [edge(1, -1, "left")],
  W: [edge(0, -1, "left")],
  WNW: [edge(-1, -1, "left")],
  NW: [edge(-1, -1, "left"), edge(-1, -1, "top")],
  NNW: [edge(-1, -1, "top")],
};
