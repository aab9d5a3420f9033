/** A list with its next page, less the rows that it has already: pages shift while others write. */
export function appendNew<Row>(
  held: readonly Row[],
  page: readonly Row[],
  keyOf: (row: Row) => string | number,
): readonly Row[] {
  const known = new Set(held.map(keyOf));
  const fresh = page.filter((row) => !known.has(keyOf(row)) && known.add(keyOf(row)));
  return fresh.length > 0 ? [...held, ...fresh] : held;
}
