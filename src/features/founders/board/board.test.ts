/*
 * Runs the board's parsing, ordering, wording and cache helpers on small hand-made bodies, with no
 * server and no screen. Alerts start as raw JSON and pass through the real parser, so a case
 * covers both the reading of the facts and the words made from them. Copy is rendered with the
 * English texts and compared as plain strings. The clock is a fixed instant passed in as an
 * argument, which keeps the cases that depend on the date repeatable.
 */
import { beforeAll, expect, test } from 'vitest';

import type { JsonRecord } from '@/core/feature/parse';
import { stripIsolates } from '@/core/format/bidi';
import { addTexts, i18n } from '@/core/lang/i18n';

import { type FoundersCopy, renderCopy } from '../copy/copy';
import type { AlertKind } from '../data/alertKinds';
import { ar as reportsAr } from '../reports/texts.ar';
import { en as reportsEn } from '../reports/texts.en';
import { ar } from '../texts.ar';
import { en } from '../texts.en';
import { type FoundersAlert, parseAlert, parseAlertList, parseEvidence } from './alert';
import { alertCopy } from './alertCopy';
import { assignPrefill, groupAlerts, orderAlerts, sinceYesterday } from './boardList';
import { emptySpell, evidenceItems, evidenceRows } from './evidence';
import { moveCopy } from './moves';
import { parseToday, withoutAlert } from './today';

// Copy holds message keys until it is rendered, so both sets of texts have to be registered before
// the first case runs.
beforeAll(() => {
  addTexts({ ar: () => ar, en: () => en });
  addTexts({ ar: () => reportsAr, en: () => reportsEn });
});

/**
 * Half past midnight at +03:00 is still 21:30 on 4 March in UTC. The sell-by cases rest on this:
 * 2026-03-04 has to count as past and 2026-03-05 as today, which a reading by the UTC day would
 * get wrong.
 */
const NOW = Date.parse('2026-03-05T00:30+03:00');
/**
 * Isolates are invisible characters around names and numbers; they are stripped so that the
 * expected strings can be typed plainly. Null stays null, which lets a case tell missing copy from
 * empty copy.
 */
const say = (copy: FoundersCopy | null | undefined) =>
  copy ? stripIsolates(renderCopy(i18n.getFixedT('en'), copy)) : null;
/**
 * The kind doubles as the id unless `more` brings another, because `more` is spread last. The cast
 * hides a null from the parser, so pass only kinds that it knows.
 */
const alert = (kind: AlertKind, facts: JsonRecord = {}, more: JsonRecord = {}) =>
  parseAlert({ id: kind, kind, severity: 2, facts, ...more }) as FoundersAlert;

// A row holds the kind, its facts, the title and the line below. Several rows sit on an edge: a
// gap of 10 points to the pace (60 against 70) is behind while 9.5 is on track, 9.6 percent is
// told as 10, a type with 0 requests is not listed, and a negative number of days means run out or
// late.
test.each<[AlertKind, JsonRecord, string, string | null]>([
  [
    'stock_runout',
    { item_name: 'Cardeva', days_left: 5, store: 10, next_po_days: 1 },
    'Cardeva runs out in 5 days',
    'Baghdad · next shipment in 1 day',
  ],
  ['stock_runout', { item_name: 'Cardeva', days_left: -3 }, 'Cardeva has run out', 'no shipment on the way'],
  ['stock_runout', { next_po_days: -3 }, '— is running low', 'shipment is late'],
  ['stock_runout', {}, '— is running low', 'no shipment on the way'],
  ['expiry_sellby', { item_name: 'Cardeva', sell_by: '2026-03-05' }, 'Sell Cardeva by 5 Mar', null],
  [
    'expiry_sellby',
    { item_name: 'Cardeva', sell_by: '2026-03-04', qty_left: 7 },
    'Check the sell-by date of Cardeva',
    '7 pcs left',
  ],
  ['expiry_sellby', { item_name: 'Cardeva' }, 'Check the sell-by date of Cardeva', null],
  [
    'debt_overdue',
    { customer: 'Razi', amount_iqd: 2_500_000, days_overdue: 1 },
    'Razi owes 2.5M IQD',
    '1 day overdue · no payment on record',
  ],
  [
    'target_pace',
    { brand: 'Cardeva', behind_pct: 9.6, stores: { 10: { pct: 60, pace: 70 }, 20: { pct: 60.5, pace: 70 } } },
    'Cardeva is 10% behind its target for March',
    'Baghdad behind · Erbil on track',
  ],
  ['target_pace', { brand: 'Cardeva', stores: { 10: { pct: 60 } } }, 'Cardeva is behind its target for March', null],
  [
    'visit_flags',
    { reps: 2, visits: 1, rule_top: 'rapid_fire' },
    '2 representatives have flagged visits',
    '1 flagged visit this week',
  ],
  [
    'pharmacies_stopped',
    { brand: 'Cardeva', days: 45 },
    'Pharmacies stopped ordering Cardeva',
    'no order in 45 days · from Vendaro',
  ],
  [
    'approvals_pending',
    { total: 7, by_type: { leave: 3, bonus: 0, hr_request: 4 } },
    '7 requests wait for approval',
    '3 leave · 4 HR requests',
  ],
])('%s with %j is told in words', (kind, facts, title, sub) => {
  const copy = alertCopy(alert(kind, facts), 'en', NOW);
  expect([say(copy.title), say(copy.sub)]).toEqual([title, sub]);
});

test('a count of waiting requests takes the place of the urgency', () => {
  // A total of 0 has to be shown as 0, so the fallback must test for a missing total and not for a
  // falsy one. Without a total the pill tells the urgency, here severity 2 from the helper.
  const pills = [{ total: 0 }, {}].map((facts) => say(alertCopy(alert('approvals_pending', facts), 'en', NOW).pill));
  expect(pills).toEqual(['0', 'Watch']);
});

test('the board begins with what came back, then goes by urgency, cost and age', () => {
  const of = (id: string, more: JsonRecord) => alert('debt_overdue', {}, { id, ...more });
  const alerts = [
    of('no cost', { severity: 1 }),
    of('free', { severity: 1, impact_iqd: 0 }),
    of('new', { severity: 1, impact_iqd: 5, first_seen_at: '2026-03-04T08:00:00Z' }),
    of('undated', { severity: 1, impact_iqd: 5 }),
    of('back', { severity: 4, returned: true }),
    of('odd', { severity: 0.6 }),
  ];
  // 'back' leads in spite of severity 4 because it returned. Among equals in urgency an impact of
  // 5 goes before 0, and 0 before none; 'undated' goes before 'new' because a missing date sorts
  // as an empty string. 'odd' must not be sorted by its raw 0.6, which would put it ahead of
  // severity 1.
  expect(orderAlerts(alerts).map(({ id }) => id)).toEqual(['back', 'undated', 'new', 'free', 'no cost', 'odd']);
  // The server's null for `new` makes the board count for itself: 'back' because it returned and
  // 'new' because it was first seen within a day of NOW. Undated alerts do not count.
  expect(sinceYesterday(alerts, { new: null, resolved: 5 }, NOW)).toEqual({ new: 2, resolved: 5 });
});

test('several alerts of a kind stand together where the worst of them is', () => {
  const stock = [1, 2, 3].map((n) => alert('stock_runout', {}, { id: `s${n}` }));
  // The input is already in board order, since grouping does not sort. The three stock alerts
  // collapse into the place of the first one, between the two singles.
  const items = groupAlerts([alert('debt_overdue'), stock[0]!, alert('visit_flags'), ...stock.slice(1)]);
  expect(items.map((item) => (item.type === 'group' ? item.alerts.length : item.alert.id))).toEqual([
    'debt_overdue',
    3,
    'visit_flags',
  ]);
});

test('a task goes to the manager of the flagged representative, else to a kind of person', () => {
  const title = '\u2068Cardeva\u2069 runs out';
  expect(assignPrefill(alert('debt_overdue'), title)).toEqual({
    title: 'Cardeva runs out',
    sourceAlertId: 'debt_overdue',
    due: 'tomorrow',
    assigneeHint: 'collector',
  });
  // A known manager replaces the general hint, so the two keys must not appear together.
  const forManager = assignPrefill(alert('visit_flags', { rep: { manager_employee_id: 'e-2' } }), title);
  expect(forManager).toMatchObject({ assigneeEmployeeId: 'e-2' });
  expect(forManager).not.toHaveProperty('assigneeHint');
  // This kind has no hint, and the key has to be absent altogether, not present with undefined.
  expect(assignPrefill(alert('target_pace'), title)).not.toHaveProperty('assigneeHint');
});

test('the evidence shows what either store has, and marks fourteen days of stock', () => {
  // `on_hand` is null in one store and absent in the other, so it gets no row. The days left, 14
  // and 15, lie on both sides of the alarm limit.
  const evidence = parseEvidence({
    stores: { 10: { days_left: 14, on_hand: null }, 20: { days_left: 15, daily_sales: 5.72 } },
    next_po: { date: '2026-03-09', qty: 800, no: 7 },
    empty_from: '2026-03-06',
    empty_to: '2026-03-09T00:00:00Z',
    items: [{ name: 'a', value: 3 }, { name: 'b', code: 'x' }, 'c'],
  });
  const rows = evidenceRows('stock_runout', evidence, 'en');
  expect(
    rows.map(({ label, values, span }) => [say(label), span ? say(span) : [say(values[10]), say(values[20])]]),
  ).toEqual([
    ['Sold a day', [null, '5.7']],
    ['Days left', ['14', '15']],
    ['Shipment #7', '9 Mar · 800 pcs'],
  ]);
  expect(rows[1]?.alarm).toEqual(['10']);
  // The same 14 days raise no alarm under another kind of alert.
  expect(evidenceRows('target_pace', evidence, 'en')[1]?.alarm).toEqual([]);
  // The end carries a time and the start does not; both must come out as days. The arrow points
  // left because the last argument asks for right-to-left.
  expect(say(emptySpell(evidence, 'ar', true)?.range)).toBe('6 مارس ← 9 مارس');
  // 'b' has a code that means nothing for this kind, and 'c' is not a record, so only 'a' is left.
  expect(evidenceItems('stock_runout', evidence, 'en').map(({ title }) => say(title))).toEqual(['a']);
  // 'constructor' exists on every plain object, so it would slip through a lookup that did not
  // keep to the table's own keys.
  const codes = parseEvidence({ items: [{ code: 'leave', value: 2 }, { code: 'constructor' }] });
  expect(evidenceItems('approvals_pending', codes, 'en')).toHaveLength(1);
});

test('a move that cannot be told is left out', () => {
  const tell = (kind: string, params = {}) => say(moveCopy({ kind, params }, 'en')?.title);
  // 'offer' lacks its quantity, 'toString' is an inherited name and not a move, and a count of 0
  // leaves nobody to call. 'hold_orders' needs no parameters.
  expect([tell('offer'), tell('toString'), tell('call_pharmacies', { count: 0 }), tell('hold_orders')]).toEqual([
    null,
    null,
    null,
    'Hold new orders until they pay',
  ]);
  expect(tell('move_stock', { qty: 5, from_store: '20' })).toBe('Move 5 pcs from Erbil');
});

test('an alert leaves the board as the server will count it, and the board can be read again', () => {
  // The count of open alerts starts at 0 to show that it does not fall below that. The entry of an
  // unknown kind is dropped by the parser, so the board is empty once the other alert leaves.
  const body = { alerts: [alert('debt_overdue'), { id: 'x', kind: 'other' }], counts: { open: 0, hidden: 1 } };
  const board = parseToday(body)!;
  const hidden = withoutAlert(board, 'debt_overdue', 'hide');
  expect([hidden.alerts, hidden.counts]).toEqual([[], { hidden: 2, reminders: 0, open: 0 }]);
  // The board is written back to the cache in its parsed form, so parsing it again must change
  // nothing.
  expect(parseToday(hidden)).toEqual(hidden);
  expect(withoutAlert(board, 'gone', 'hide')).toEqual(board);
  expect([parseToday({}), parseAlertList([{ id: 'a' }]), parseAlertList('x')]).toEqual([null, [], null]);
});
