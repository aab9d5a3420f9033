/*
 * Checks the path from raw replies through the parsers to the finished views of the screen, card,
 * calendar and visit list. Small builders make a rule, a person and a month with defaults that
 * each test overrides, and the clock is fixed so that "today" stays the same. Expectations name
 * the real texts, which is why these are loaded before the first test and direction marks are
 * stripped before comparing.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parseMonthRules } from './data/monthRules';
import { parseStrongVisits } from './data/strongVisits';
import { calendarRows } from './model/calendar';
import { daysText } from './model/counted';
import { monthScreenVM, stampText } from './model/monthScreenVM';
import { canOpenStrongVisits, strongVisitsVM } from './model/strongVisitsVM';
import { monthCardVM } from './monthCardVM';

beforeAll(() => lendTexts());
/**
 * 09:00 UTC is noon in Baghdad, so today is 10 May 2026, a Sunday, far enough from midnight for
 * both zones to agree on the day.
 */
const ctx = (lang: 'ar' | 'en' = 'en') => viewContext(Date.parse('2026-05-10T09:00:00Z'), lang);
/**
 * The trip through JSON reaches strings at any depth, and it also drops fields that are undefined.
 */
const plainly = (value: unknown) => JSON.parse(stripIsolates(JSON.stringify(value)));

/**
 * By default the value 50 lies below the limit of 70, but no result is set, so the rule doesn't
 * fire until a test gives it one.
 */
const rule = (metric: string, more: object = {}) => ({ metric, value: 50, limit: 70, operator: 'lt', ...more });
const person = (id: string, status: string, more: object = {}) => ({
  employee_id: id,
  name: id,
  status,
  metrics: [],
  ...more,
});
/**
 * The months come with a day, as '2026-05-01', so each test also passes through the shortening to
 * '2026-05'. The `!` holds only while the overrides leave the month readable.
 */
const rules = (more: object = {}) =>
  parseMonthRules({ month: '2026-05-01', months: ['2026-05-01', '2026-04-01'], scope: 'self', ...more })!;
/**
 * `more` changes the person and `month` the reply around it. Nobody else is listed by default,
 * which is what makes the screen give a verdict.
 */
const meOf = (status: string, more: object = {}, month: object = {}) => {
  const { me, verdict } = monthScreenVM(ctx(), rules({ me: person('me', status, more), ...month }));
  return plainly({ ...me, verdict });
};

test('a record whose verdict is unknown is left out, and nobody reads "safe" from it', () => {
  // An unknown status, an empty one and a bare number are each dropped, while the valid person
  // beside them stays.
  expect(rules({ me: person('me', 'frozen'), people: [person('a', 'safe'), person('b', ''), 7] })).toMatchObject({
    month: '2026-05',
    me: null,
    people: [{ employee_id: 'a' }],
  });
  // With the only record dropped, no one is left to show, so the card is absent rather than green.
  expect(monthCardVM(ctx(), rules({ me: person('me', 'frozen') }))).toBeNull();
  expect(parseMonthRules({ month: 'May', scope: 'self' })).toBeNull();
});

test('a rule says what it measured, and exemption beats its result', () => {
  // Each rule stands for one case: a value over 100, a deduction, a trial that has a result, a
  // limit of zero, a count with its limit, and a metric that the app doesn't know.
  const metrics = [
    rule('visit_pct', { value: 130, limit: 80 }),
    rule('target_pct', { result: 'deduct_amount', projected: true }),
    rule('no_visit_days', { value: 2, skip: 'trial', result: 'warning' }),
    rule('strong_findings', { value: 1, limit: 0 }),
    rule('warning_count', { value: 2, limit: 3 }),
    rule('coffee'),
  ];
  // The 'x' among the dates must be dropped in parsing, since the one date left is all that is
  // expected below.
  const { applied, safe, reason } = meOf('deduct', { metrics, no_visit_dates: ['2026-05-08', 'x'] });
  expect(applied).toMatchObject([{ key: 'target_pct', tone: 'red', value: '50%', limit: 'at least 70%' }]);
  // toMatchObject compares the length of arrays, so four entries here also prove that the unknown
  // metric is gone. The trial rule is among them despite its 'warning' result.
  expect(safe).toMatchObject([
    { bar: { fill: 100, marker: 80 }, tone: 'green' },
    { tone: 'info', pill: 'Exempt', skipNote: expect.any(String), dates: [{ day: '8', weekday: 'Friday' }] },
    { value: '1', limit: null },
    { value: '2 of 3', reason: 'Warnings 2 of 3' },
  ]);
  expect(reason).toBe('Sales 50% · limit 70%');
});

test('the verdict follows the month: foreseen while it is open, final afterwards', () => {
  const metrics = [rule('target_pct', { result: 'deduct_pct' })];
  const days = { days_total: 26, days_so_far: 20 };
  // 26 work days less 20 gone leaves the 6 in the text; with all 26 gone, the next check expects
  // no such sentence.
  expect(meOf('deduct', { metrics, ...days }).verdict.body).toBe(
    '1 rule would apply if the month went on like this. Work days left: 6.',
  );
  expect(meOf('deduct', { metrics, days_total: 26, days_so_far: 26 }).verdict.body).not.toContain('left');
  expect(meOf('deduct', { metrics, ...days }, { final: true }).verdict.title).toBe('There was a deduction in May');
  const ended = { metrics: [rule('notice_count', { result: 'termination' })] };
  // The rule itself is red, but the person stays amber, because the person's colour follows the
  // status and not the rules.
  expect(meOf('warning', ended)).toMatchObject({ statusLabel: 'Notice', applied: [{ tone: 'red' }], tone: 'amber' });
  const close = { metrics: [rule('visit_pct', { close: true }), rule('target_pct', { close: true })] };
  // Both rules are close and none applies, so the reason is that of the first alone.
  expect(meOf('close', close).reason).toBe('Visits 50% · limit 70%');
});

test('whoever sees everybody starts with those at risk, in the order of their teams’ trouble', () => {
  // North has two of three at risk, West its only one and East none. North comes after the others
  // here, so its first place in the result is due to the sorting.
  const people = [
    person('a', 'safe', { team: 'East' }),
    person('b', 'deduct', { team: 'West' }),
    person('c', 'deduct', { team: 'North' }),
    person('d', 'close', { team: 'North' }),
    person('e', 'deduct', { team: 'North' }),
  ];
  // Writes each group as "team atRisk/total: ids", so one line shows the order, the counts and who
  // is listed.
  const groups = (filter: 'all' | 'risk' | null, shown = people) =>
    plainly(monthScreenVM(ctx(), rules({ scope: 'everyone', people: shown }), filter)).groups.map(
      (group: { title: string; atRisk: number; total: number; people: { id: string }[] }) =>
        `${group.title} ${group.atRisk}/${group.total}: ${group.people.map(({ id }) => id).join()}`,
    );
  // The person who is only close is missing from North's list but still counted in its total of 3,
  // and East has no group at all.
  expect(groups(null)).toEqual(['North 2/3: c,e', 'West 1/1: b']);
  expect(groups('all')).toEqual(['North 2/3: c,d,e', 'West 1/1: b', 'East 0/1: a']);
  // With nobody at risk, no choice falls back to everybody, while an explicit 'risk' is kept and
  // gives no groups.
  expect([groups(null, people.slice(0, 1)), groups('risk', people.slice(0, 1))]).toEqual([['East 0/1: a'], []]);

  // A leader of one team gets no filters and a single untitled group. The verdict is null although
  // they have a record, because other people are listed.
  const team = monthScreenVM(ctx(), rules({ scope: 'team', me: person('me', 'safe'), people }));
  expect(team).toMatchObject({ filters: null, verdict: null, tally: { red: 3, amber: 1, green: 1 } });
  expect(team.groups).toMatchObject([{ key: '_', title: '', total: 5 }]);
  expect(monthCardVM(ctx(), rules({ scope: 'team', me: person('me', 'close'), people }))).toMatchObject({
    own: false,
    me: { tone: 'amber' },
  });
});

// May 2026 starts on a Friday: 6 blanks and 31 days are filled up to 42 cells. February 2025
// starts on a Saturday with 28 days and needs no blanks. June 2025 starts on a Sunday: 1 blank and
// 30 days are filled up to 35, ending in e34.
test.each([
  ['2026-05', 6, 'b5', 'e41'],
  ['2025-02', 4, '2025-02-01', '2025-02-28'],
  ['2025-06', 5, 'b0', 'e34'],
])('%s fills %i weeks from Saturday on', (month, weeks, first, last) => {
  const rows = calendarRows(ctx(), month, [], { final: true });
  expect([rows.length, rows.at(-1)?.at(-1)?.key]).toEqual([weeks, last]);
  expect(rows.flat().map(({ key }) => key)).toContain(first);
  expect(rows.every((week) => week.length === 7)).toBe(true);
});

test('a day without visits is red on a Friday too, and a closed month has no today', () => {
  // Looks kinds up by cell key, which for a real day is its date.
  const kinds = (final: boolean) =>
    Object.fromEntries(
      calendarRows(ctx(), '2026-05', ['2026-05-08'], { final })
        .flat()
        .map(({ key, kind }) => [key, kind]),
    );
  // 8 and 15 May are both Fridays; only the one listed without visits loses its 'off'.
  expect(kinds(false)).toMatchObject({
    '2026-05-08': 'novisit',
    '2026-05-09': 'normal',
    '2026-05-10': 'today',
    '2026-05-11': 'future',
    '2026-05-15': 'off',
  });
  expect(kinds(true)).toMatchObject({ '2026-05-10': 'normal', '2026-05-11': 'normal' });
});

test('counts take the coarse Arabic forms, and the stamp names the day when it is not today', () => {
  // Covers both edges of the 'few' range, 3 and 10, and the step to 'many' at 11. 103 stays with
  // 11, as formOf looks at the whole number and not at its last digits.
  expect([0, 1, 2, 3, 10, 11, 103].map((n) => stripIsolates(daysText(ctx('ar'), n)))).toEqual([
    '0 يوم',
    'يوم واحد',
    'يومين',
    '3 أيام',
    '10 أيام',
    '11 يوم',
    '103 يوم',
  ]);
  const stamp = (updatedAt: string | null, final = false) =>
    stripIsolates(stampText(ctx(), { updatedAt, final }, 'day 3'));
  // The two times are an hour apart, one on each side of midnight in Baghdad, though both fall on
  // 9 May in UTC.
  expect(stamp('2026-05-09T21:30:00Z')).toMatch(/^Updated today .* · day 3$/);
  expect(stamp('2026-05-09T20:30:00Z')).toMatch(/^Updated 9 May, /);
  // Without an update time only the workday is left, and a closed month replaces that as well.
  expect([stamp(null), stamp(null, true)]).toEqual(['day 3', 'The month is closed, and this is final']);
});

test('each strong visit is listed once, and only a leader gets to the list', () => {
  const visit = (visit_id: string, ...rule_codes: string[]) => ({ visit_id, business_day: '2026-05-08', rule_codes });
  // The first visit repeats a code and has an unknown one, the second repeats its id, and the
  // empty record has to be dropped by the parser.
  const visits = [
    visit('a', 'SAME_CLIENT_TWICE', 'SAME_CLIENT_TWICE', 'NEW'),
    visit('a', 'FAR'),
    visit('b', 'FAR'),
    {},
  ];
  const vm = strongVisitsVM(ctx(), parseStrongVisits({ month: '2026-05', visits })!, (code) =>
    code === 'FAR' ? 'Far' : null,
  );
  // Visit a has two problems: the repeated client once, and the general text for 'NEW'. 'FAR' from
  // its second entry is not added.
  expect(vm.rows.map(({ key, problems }) => [key, problems.length])).toEqual([
    ['a:0', 2],
    ['b:2', 1],
  ]);
  const found = { key: 'strong_findings', raw: 1 } as const;
  // The first call meets every condition, and each of the others breaks just one: the viewer's own
  // id, the scope, then the count.
  const may = [
    canOpenStrongVisits(found, 'team', 'rep', 'me'),
    canOpenStrongVisits(found, 'team', 'me', 'me'),
    canOpenStrongVisits(found, 'self', 'rep', 'me'),
    canOpenStrongVisits({ ...found, raw: 0 }, 'team', 'rep', 'me'),
  ];
  expect(may).toEqual([true, false, false, false]);
});
