/**
 * A field that is on (1 or true) or off (0 or false). In a table, an absent field is usually off, too. An override can
 * switch the field off with 0 or false.
 */
export type Flag = 0 | 1 | boolean;
