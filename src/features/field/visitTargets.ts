/** A representative's month in a team's list. The target may come as a text. */
interface TeamRow {
  readonly expected_visits?: unknown;
  readonly under_calling?: unknown;
}

const hasVisitTarget = (row: TeamRow): boolean => Number(row.expected_visits) > 0;
const isUnderCalling = (row: TeamRow): boolean => hasVisitTarget(row) && row.under_calling === true;
export const countWithTarget = (rows: readonly TeamRow[]): number => rows.filter(hasVisitTarget).length;
export const countUnderCalling = (rows: readonly TeamRow[]): number => rows.filter(isUnderCalling).length;
