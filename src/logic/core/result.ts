/** Result of an input, a step or the use of an item: 0 if it was refused, 1 if it takes a turn, 2 if it is free. */
export type Result = 0 | 1 | 2;
