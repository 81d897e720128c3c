/** A field that is on or off. Tables use 1 or true. An override can switch the field off with 0 or false. */
export type Flag = 0 | 1 | boolean;
