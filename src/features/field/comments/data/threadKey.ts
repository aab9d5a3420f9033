import { isRealDate } from '@/core/format/days';
import { withQuery } from '@/core/net/paths';

export const COMMENTS_PATH = '/field/visit-comments';
export const MARKS_PATH = '/field/visit-marks';

/** What a thread is found by: a manager's mark, its own id, or its visit. */
export type ThreadKey =
  | { readonly kind: 'mark'; readonly markId: string }
  | { readonly kind: 'thread'; readonly threadId: string }
  | {
      readonly kind: 'visit';
      readonly source: string;
      readonly visitId: string;
      readonly employeeId: string;
      readonly date: string;
    };

const UUID = /^[\da-f]{8}-[\da-f]{4}-[\da-f]{4}-[\da-f]{4}-[\da-f]{12}$/;

const uuidOf = (text: string | null): string | null => {
  const id = text?.toLowerCase() ?? '';
  return UUID.test(id) ? id : null;
};

/** Null for a link that names no thread. One that names a mark is not read as anything else. */
export function threadKeyOf(param: (name: string) => string | null): ThreadKey | null {
  if (param('mark')) {
    const markId = uuidOf(param('mark'));
    return markId ? { kind: 'mark', markId } : null;
  }
  if (param('thread')) {
    const threadId = uuidOf(param('thread'));
    return threadId ? { kind: 'thread', threadId } : null;
  }
  const [source, visitId, date] = [param('source'), param('visit_id'), param('date')];
  const employeeId = uuidOf(param('employee_id'));
  if ((source !== 'repzo' && source !== 'app') || !visitId || !employeeId || !date || !isRealDate(date)) return null;
  return { kind: 'visit', source, visitId, employeeId, date };
}

export function threadReadPath(key: ThreadKey): string {
  if (key.kind === 'mark') return withQuery(COMMENTS_PATH, { mark: key.markId });
  if (key.kind === 'thread') return withQuery(COMMENTS_PATH, { thread: key.threadId });
  const { source, visitId, employeeId, date } = key;
  return withQuery(COMMENTS_PATH, { source, visit_id: visitId, employee_id: employeeId, date });
}
