/** What came of an input, a step or a use: refused, done (the world moves), done for free. */
export type Result = 0 | 1 | 2;
