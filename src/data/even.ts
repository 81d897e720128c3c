/**
 * Gives every row of a table every field, absent ones as undefined. Rows of one shape are read several times faster
 * than rows of many.
 */
export function even<Row extends object>(table: Record<string, Row>): Record<string, Row> {
  const rows = Object.entries(table);
  const blank = Object.fromEntries(
    rows.flatMap(([, row]) => Object.keys(row).map((field) => [field, undefined])),
  );
  return Object.fromEntries(rows.map(([name, row]) => [name, { ...blank, ...row }]));
}
