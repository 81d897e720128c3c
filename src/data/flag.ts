/** On or off. Tables write 1 or true. An override can switch a field off with 0 or false. */
export type Flag = 0 | 1 | boolean;
