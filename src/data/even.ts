/**
 * Gives every row of a table every field, absent ones as undefined. Rows of one shape are read several times faster
 * than rows of many.
 */
export function even<Name extends string, Row extends object>(table: Record<Name, Row>): Record<Name, Row> {
  const rows = Object.entries<Row>(table);
  const blank = Object.fromEntries(
    rows.flatMap(([, row]) => Object.keys(row).map((field) => [field, undefined])),
  );
  return Object.fromEntries(rows.map(([name, row]) => [name, { ...blank, ...row }])) as Record<Name, Row>;
}
