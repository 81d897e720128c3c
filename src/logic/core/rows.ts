/** The rows of a data table by name. Each row maps field names to values. */
export type Rows = ReadonlyMap<string, ReadonlyMap<string, unknown>>;

/**
 * Copies a data table into maps, because looking up a field by a variable name is several times slower on objects.
 * The table is read only once, so its rows must not change.
 */
export function indexRows(table: Readonly<Record<string, object>>): Rows {
  return new Map(
    Object.entries(table).map(([name, row]) => [
      name,
      new Map(Object.entries(row).filter(([, value]) => value !== undefined)),
    ]),
  );
}
