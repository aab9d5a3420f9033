import { appendNew } from '@/core/feature/appendNew';

import type { FieldSource } from './fieldSource';
import { parseVisitList, visitListPath, type VisitListRow } from './visitList';

export const MY_VISITS_CAP = 1500;
const MOST_PAGES = 40;

export interface AllVisits {
  readonly status: 'loading' | 'ready' | 'error';
  readonly rows: readonly VisitListRow[];
  /** The range holds more visits than were kept. */
  readonly capped: boolean;
  /** More, or newer ones, are on their way. */
  readonly refreshing: boolean;
  /** The last walk stopped before its end: the rows may be partial, or old. */
  readonly incomplete: boolean;
}

export const LOADING: AllVisits = { status: 'loading', rows: [], capped: false, refreshing: false, incomplete: false };

const ready = (rows: readonly VisitListRow[], rest?: Partial<AllVisits>): AllVisits => ({
  ...LOADING,
  status: 'ready',
  rows,
  ...rest,
});

// a visit that arrives between two pages pushes the last row of one onto the next
const append = (held: readonly VisitListRow[], page: readonly VisitListRow[]) =>
  appendNew(held, page, ({ visit_id }) => visit_id);

/** The stored pages of a range, as far as they follow each other; null without the first. */
function cachedVisits(
  peek: FieldSource['peek'],
  from: string,
  to: string,
  employeeId: string | null = null,
): readonly VisitListRow[] | null {
  let rows: readonly VisitListRow[] | null = null;
  let cursor: string | null = null;
  for (let read = 0; read < MOST_PAGES; read++) {
    const page = parseVisitList(peek(visitListPath(from, to, cursor, employeeId))?.body);
    if (!page) break;
    rows = append(rows ?? [], page.rows);
    cursor = page.next_cursor;
    if (!cursor || rows.length >= MY_VISITS_CAP) break;
  }
  return rows && rows.slice(0, MY_VISITS_CAP);
}

const isReadable = (body: unknown): boolean => parseVisitList(body) !== null;

/** Shows the stored visits of a range at once, then the server's. Gives the way to cancel it. */
export function walkVisits(
  source: Pick<FieldSource, 'peek' | 'load'>,
  from: string,
  to: string,
  show: (visits: AllVisits) => void,
  employeeId: string | null = null,
): () => void {
  let isCancelled = false;
  const cached = cachedVisits(source.peek, from, to, employeeId);
  const stored = cached && ready(cached, { capped: cached.length === MY_VISITS_CAP });
  show(stored ? { ...stored, refreshing: true } : LOADING);

  async function walk(): Promise<void> {
    let rows: readonly VisitListRow[] = [];
    let cursor: string | null = null;
    for (let read = 0; read < MOST_PAGES; read++) {
      const answer = await source.load(visitListPath(from, to, cursor, employeeId), { isReadable });
      if (isCancelled) return;
      const page = answer.kind === 'fresh' ? parseVisitList(answer.body) : null;
      if (!page) {
        const left = stored ?? (rows.length > 0 ? ready(rows) : null);
        return show(left ? { ...left, incomplete: true } : { ...LOADING, status: 'error' });
      }
      rows = append(rows, page.rows);
      cursor = page.next_cursor;
      if (rows.length >= MY_VISITS_CAP)
        return show(ready(rows.slice(0, MY_VISITS_CAP), { capped: cursor !== null || rows.length > MY_VISITS_CAP }));
      if (!cursor) break;
      if (!stored) show(ready(rows, { refreshing: true }));
    }
    show(ready(rows));
  }
  void walk();
  return () => {
    isCancelled = true;
  };
}
