/** On or off. Rows write 1 (or true); an override may switch a field off with 0 or false. */
export type Flag = 0 | 1 | boolean;
