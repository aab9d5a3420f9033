type Figure = number | null | undefined;

/** A sorted copy; each further figure settles the ties of those before. Compared, not subtracted: some are −∞. */
export const largestFirst = <Row>(rows: readonly Row[], ...figures: readonly ((row: Row) => Figure)[]): Row[] =>
  rows.toSorted((a, b) => {
    for (const figure of figures) {
      const [first, second] = [figure(a) ?? 0, figure(b) ?? 0];
      if (first !== second) return first > second ? -1 : 1;
    }
    return 0;
  });
