/** The rows of a table by name, each by field name. */
export type Rows = ReadonlyMap<string, ReadonlyMap<string, unknown>>;

/**
 * A table for lookups by a field name that varies, as every stat is. On records of many shapes such a lookup
 * is several times slower than on maps. The table is read once: rows never change.
 */
export function indexRows(table: Readonly<Record<string, object>>): Rows {
  return new Map(Object.entries(table).map(([name, row]) => [name, new Map(Object.entries(row))]));
}

/**
 * A table whose rows all have every field, absent ones as undefined. A field of such rows is read several times
 * faster than one of rows of many shapes.
 */
export function evenRows<Row extends object>(table: Readonly<Record<string, Row>>): Record<string, Row> {
  const blank = Object.fromEntries(
    Object.values(table).flatMap((row) => Object.keys(row).map((field) => [field, undefined])),
  );
  return Object.fromEntries(Object.entries(table).map(([name, row]) => [name, { ...blank, ...row }]));
}
