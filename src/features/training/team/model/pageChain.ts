import type { NotStarted, OverviewCourse, OverviewCourses, OverviewTeams } from '../../data/overview';

/** The further pages of a list, which go on where its first answer ends. */
export interface PageChain<Row> {
  /** The cursor of that first answer. */
  readonly from: string;
  readonly rows: readonly Row[];
  readonly next: string | null;
  /** How many come after them, where the server says so. */
  readonly more: number | null;
}

export function addPage<Row>(chain: PageChain<Row> | null, page: PageChain<Row>): PageChain<Row> {
  return chain?.from === page.from ? { ...page, rows: [...chain.rows, ...page.rows] } : page;
}

/** Without those that are there already: a list that has grown meanwhile moves rows to the next page. */
function withRows<Row>(first: readonly Row[], more: readonly Row[], keyOf: (row: Row) => string): readonly Row[] {
  const seen = new Set(first.map(keyOf));
  return [...first, ...more.filter((row) => !seen.has(keyOf(row)) && seen.add(keyOf(row)))];
}

/** Pages that were loaded after an older first answer do not count. */
const goesOn = <Row>(cursor: string | null, chain: PageChain<Row> | null): chain is PageChain<Row> =>
  chain !== null && chain.from === cursor;

export const notStartedKey = ({ employee, course_id: course }: NotStarted): string =>
  `${employee.employee_id}:${course}`;

export function withTeamsPages(answer: OverviewTeams, chain: PageChain<NotStarted> | null): OverviewTeams {
  if (!goesOn(answer.next_cursor, chain)) return answer;
  const rows = withRows(answer.not_started, chain.rows, notStartedKey);
  return { ...answer, not_started: [...rows], next_cursor: chain.next, more: chain.more ?? answer.more };
}

export function withCoursesPages(answer: OverviewCourses, chain: PageChain<OverviewCourse> | null): OverviewCourses {
  if (!goesOn(answer.next_cursor, chain)) return answer;
  const rows = withRows(answer.courses, chain.rows, ({ course_id: id }) => id);
  return { ...answer, courses: [...rows], next_cursor: chain.next };
}
