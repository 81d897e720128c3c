import {
  type ActionName,
  actionMap,
  moveMap,
  specialMoveMap,
  type TapSlot,
  tapMap,
} from "../logic/engine/codes";

/** The engine's tables the other way round, so that the two can't disagree. */
function inverse(table: Record<string, unknown>): Record<string, string> {
  return Object.fromEntries(Object.entries(table).map(([code, input]) => [String(input), code]));
}

const tapDirections = inverse(moveMap);
const specialDirections = inverse(specialMoveMap);
const actionTypes = inverse(actionMap);
/** The first scrolls of a stack lie in the slots of other categories. */
const tapCategories: Record<string, string> = { ...inverse(tapMap), scroll_stack0: "R", scroll_stack1: "E" };

/** The history's code of a step, or of the attack on a creature that a step would feed. */
export function moveCode(xDir: number, yDir: number, special?: boolean): string {
  return (special ? specialDirections : tapDirections)[`${xDir},${yDir}`] ?? "5";
}

export function tapCode(slot: TapSlot): string {
  return tapCategories[slot];
}

export function actionCode(action: ActionName): string {
  return actionTypes[action];
}
