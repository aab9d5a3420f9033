/*
 * Reads the filters of a PostgREST query and makes one test for rows out of them. `filterOf` sends
 * each member to `columnTest` or `groupTest`, and a group builds its terms with the same two, to
 * any depth. Operators take their wanted value while the test is built, so an unreadable filter is
 * refused before a row is looked at.
 */
import { refuse } from '../http/refuse';
import { cellOf, cellText, compareCells } from './cells';
import { splitList, unquoted } from './splitList';
import type { Row } from './tables';

/** Null is "unknown", as in SQL: such a row passes neither a test nor its opposite. */
type Test = (row: Row) => boolean | null;
/**
 * The first call reads the wanted value once; the second runs for each row and gets a cell that is
 * not null.
 */
type Operator = (wanted: string) => (cell: unknown) => boolean;

const unreadable = (text: string) => refuse(400, 'PGRST100', {}, `failed to parse filter (${text})`);
const listOf = (text: string) => (/^[({].*[)}]$/s.test(text) ? splitList(text.slice(1, -1)) : unreadable(text));

const comparing =
  (passes: (difference: number) => boolean): Operator =>
  (wanted) =>
  (cell) =>
    passes(compareCells(cell, wanted));

const WILDCARDS: Readonly<Record<string, string>> = { '%': '.*', '*': '.*', _: '.' };
const literal = (sign: string) => `\\u{${sign.codePointAt(0)!.toString(16)}}`;

const like =
  (flags: string): Operator =>
  (wanted) => {
    const source = wanted.replaceAll(
      /\\(.)|./gsu,
      (sign, escaped?: string) => WILDCARDS[sign] ?? literal(escaped ?? sign),
    );
    const pattern = new RegExp(`^${source}$`, `su${flags}`);
    return (cell) => pattern.test(cellText(cell));
  };

function contains(whole: unknown, part: unknown): boolean {
  // Order and extra items do not matter: `['x', 'y']` contains `['y', 'x']`.
  if (Array.isArray(part)) return Array.isArray(whole) && part.every((one) => whole.some((own) => contains(own, one)));
  // Compared as text because `{1,2}` is read as strings, which still have to match the numbers 1
  // and 2.
  if (typeof part !== 'object' || part === null) return cellText(whole) === cellText(part);
  return Object.entries(part).every(([name, value]) => contains((whole as Row | null)?.[name] ?? null, value));
}

/** `{a,b}` is an array column's own way of writing; anything else is JSON. */
function partOf(text: string): unknown {
  try {
    // `{}` would also parse as an empty object, so it is caught first and read as an empty array.
    return text === '{}' ? [] : JSON.parse(text);
  } catch {
    return listOf(text).map(unquoted);
  }
}

const OPERATORS = new Map<string, Operator>([
  ['eq', comparing((difference) => difference === 0)],
  ['neq', comparing((difference) => difference !== 0)],
  ['gt', comparing((difference) => difference > 0)],
  ['gte', comparing((difference) => difference >= 0)],
  ['lt', comparing((difference) => difference < 0)],
  ['lte', comparing((difference) => difference <= 0)],
  ['like', like('')],
  ['ilike', like('i')],
  [
    'in',
    (wanted) => {
      const values = listOf(wanted).map(unquoted);
      return (cell) => values.some((value) => compareCells(cell, value) === 0);
    },
  ],
  [
    'cs',
    (wanted) => {
      const part = partOf(wanted);
      return (cell) => contains(cell, part);
    },
  ],
]);

const opposite =
  (test: Test): Test =>
  (row) => {
    const passes = test(row);
    return passes === null ? null : !passes;
  };

/** Quotes count only inside a group, where a comma would end the value. */
function columnTest(column: string, text: string, isInGroup: boolean): Test {
  if (text.startsWith('not.')) return opposite(columnTest(column, text.slice(4), isInGroup));
  const [, name = '', wanted = ''] = /^(\w+)\.(.*)$/s.exec(text) ?? [];
  // Comes before the null guard so that `is.null` can pass. The text "null" keeps its quotes as
  // JSON and does not match.
  if (name === 'is') return (row) => JSON.stringify(cellOf(row, column)) === wanted;
  const passes = (OPERATORS.get(name) ?? unreadable(text))(isInGroup ? unquoted(wanted) : wanted);
  return (row) => {
    const cell = cellOf(row, column);
    return cell === null ? null : passes(cell);
  };
}

const GROUP = /^(not\.)?(and|or)$/;

function groupTest(word: string, list: string): Test {
  if (word.startsWith('not.')) return opposite(groupTest(word.slice(4), list));
  const tests = listOf(list).map((term) => {
    const [, inner = '', terms = ''] = /^([\w.]+)(\(.*\))$/s.exec(term) ?? [];
    if (GROUP.test(inner)) return groupTest(inner, terms);
    // Only the first dot splits off the column, so `note.eq."a.b"` keeps the dot in its value.
    const dot = term.indexOf('.');
    return columnTest(term.slice(0, dot), term.slice(dot + 1), true);
  });
  const deciding = word === 'or';
  return (row) => {
    const results = new Set(tests.map((test) => test(row)));
    // One true settles an `or` and one false settles an `and`, even beside a null. Without such a
    // result, a null leaves the group unknown.
    if (results.has(deciding)) return deciding;
    return results.has(null) ? null : !deciding;
  };
}

/** Query members that steer the answer. */
const STEERING = new Set(['select', 'order', 'limit', 'offset', 'on_conflict', 'columns']);

/** The test that a query like `status=eq.open&or=(day.gte.2026-03-01,day.is.null)` stands for. */
export function filterOf(query: URLSearchParams): (row: Row) => boolean {
  const tests = [...query].flatMap(([name, text]) => {
    // Groups are looked for first, since the dot in `not.or` would otherwise have it dropped as an
    // embedded table's filter.
    if (GROUP.test(name)) return groupTest(name, text);
    // a name with a dot is meant for an embedded table
    return STEERING.has(name) || name.includes('.') ? [] : columnTest(name, text, false);
  });
  return (row) => tests.every((test) => test(row) === true);
}
