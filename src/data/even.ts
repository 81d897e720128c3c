/**
 * Gives all rows of a table the same fields, by setting absent ones to undefined. JavaScript reads rows of the same
 * shape several times faster.
 */
export function withSameFields<Name extends string, Row extends object>(
  table: Record<Name, Row>,
): Record<Name, Row> {
  const rows = Object.entries<Row>(table);
  const blank = Object.fromEntries(
    rows.flatMap(([, row]) => Object.keys(row).map((field) => [field, undefined])),
  );
  return Object.fromEntries(rows.map(([name, row]) => [name, { ...blank, ...row }])) as Record<Name, Row>;
}
