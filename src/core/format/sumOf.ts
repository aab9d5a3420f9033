/** A missing figure counts as nothing. */
export const sumOf = <Row>(rows: readonly Row[], figure: (row: Row) => number | null | undefined): number =>
  rows.reduce((sum, row) => sum + (figure(row) ?? 0), 0);
