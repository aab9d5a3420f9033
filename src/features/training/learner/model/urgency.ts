interface Due {
  readonly overdue: boolean;
  readonly due_on: string | null;
}

const classOf = ({ overdue, due_on: due }: Due): number => (overdue ? 0 : due ? 1 : 2);
const NO_DAY = '9999';

/** The overdue first, then by the day; the rest stays in the server's order. */
export const byUrgency = <Row extends Due>(rows: readonly Row[]): readonly Row[] =>
  rows.toSorted((a, b) => {
    const [dayA, dayB] = [a.due_on ?? NO_DAY, b.due_on ?? NO_DAY];
    return classOf(a) - classOf(b) || Number(dayA > dayB) - Number(dayA < dayB);
  });
