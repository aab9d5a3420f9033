import { isRecord, type JsonRecord } from './parse';

/** Null: it may be so, and the server does not say. */
export type Answer = boolean | null;

export const all = (answers: readonly Answer[]): Answer =>
  answers.includes(false) ? false : !answers.includes(null) || null;
const any = (answers: readonly Answer[]): Answer => answers.includes(true) || (answers.includes(null) ? null : false);

const INSTANT = /^\d{4}-\d\d-\d\dT/;
const MONTH_OR_DAY = /^\d{4}-\d\d(?:-\d\d)?$/;

function isValue(there: unknown, sent: unknown): boolean {
  if (typeof sent === 'number') return Number(there) === sent; // amounts come as texts too
  const [found, wanted] = [String(there).trim(), String(sent).trim()];
  if (INSTANT.test(wanted)) return Date.parse(found) === Date.parse(wanted);
  return MONTH_OR_DAY.test(wanted) ? found.startsWith(wanted) : found === wanted;
}

const isEmpty = (value: unknown): boolean =>
  value === undefined || value === null || value === '' || (Array.isArray(value) && value.length === 0);

/** Whether a server's record says what was sent. It may say more, and have its lists in another order. */
export function agrees(there: unknown, sent: unknown): Answer {
  if (isEmpty(sent)) return isEmpty(there);
  if (there === undefined) return null;
  if (Array.isArray(sent)) {
    if (!Array.isArray(there) || there.length !== sent.length) return false;
    return all(sent.map((wanted) => any(there.map((each) => agrees(each, wanted)))));
  }
  if (typeof sent !== 'object') return !isEmpty(there) && isValue(there, sent);
  const record = isRecord(there) ? there : null;
  return all(Object.entries(sent as JsonRecord).map(([name, value]) => agrees(record && record[name], value)));
}
