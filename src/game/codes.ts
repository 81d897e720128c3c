import {
  type ActionName,
  actionMap,
  moveMap,
  specialMoveMap,
  type TapSlot,
  tapMap,
} from "../logic/engine/codes";

/** Swaps the keys and values of one of the engine's tables, so that there is no second table to keep up to date. */
function inverse(table: Record<string, unknown>): Record<string, string> {
  return Object.fromEntries(Object.entries(table).map(([code, input]) => [String(input), code]));
}

const tapDirections = inverse(moveMap);
const specialDirections = inverse(specialMoveMap);
const actionTypes = inverse(actionMap);
/**
 * History codes of the inventory slots. Some heroes keep their first two spare scrolls in the slots of other
 * categories, so these scrolls have the codes of those slots.
 */
const tapCategories: Record<string, string> = { ...inverse(tapMap), scroll_stack0: "R", scroll_stack1: "E" };

/**
 * Returns the history code of a step. With `special`, the hero attacks a creature that the step would otherwise feed.
 */
export function moveCode(xDir: number, yDir: number, special?: boolean): string {
  return (special ? specialDirections : tapDirections)[`${xDir},${yDir}`] ?? "5";
}

export function tapCode(slot: TapSlot): string {
  return tapCategories[slot];
}

export function actionCode(action: ActionName): string {
  return actionTypes[action];
}
