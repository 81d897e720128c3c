/** The rows of a table by name, each by field name. */
export type Rows = ReadonlyMap<string, ReadonlyMap<string, unknown>>;

/**
 * A table for lookups by a field name that varies, as every stat is. On records of many shapes such a lookup
 * is several times slower than on maps. The table is read once: rows never change.
 */
export function indexRows(table: Readonly<Record<string, object>>): Rows {
  return new Map(
    Object.entries(table).map(([name, row]) => [
      name,
      new Map(Object.entries(row).filter(([, value]) => value !== undefined)),
    ]),
  );
}
