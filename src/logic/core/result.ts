/** What came of an input, a step or a use: refused, done (the world moves), done for free. */
export type Result = 0 | 1 | 2;

/** Stands in every operation that has no body yet, so that none passes for done. */
export function unbuilt(operation: string): never {
  throw new Error(`not built yet: ${operation}`);
}
