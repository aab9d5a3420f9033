/*
 * Checks how the bootstrap is read into the data of Today: what missing fields fall back to, where
 * lists are cut, and which amounts and approvals a role gets. Tests of the whole day go through
 * `parseToday`; the others call the parsers of request rows, performance and home extras directly.
 * Each test makes its own input or reads constants that stay unchanged, so their order does not
 * matter.
 */
import { expect, test } from 'vitest';

import { parseHomeExtras } from '@/features/services/home';

import { bootstrapOf } from '../testing/fakeDay';
import { performanceIssue } from './performance';
import { applyRowPolicy, parseVaultRequests } from './requestRows';
import { parseToday } from './todayData';

const iqd = (amount: number) => ({ amount, currency: 'IQD' });

test('without an employee there is no day; anything else that is missing only leaves its card out', () => {
  expect([parseToday({ today: { news: [] } }), parseToday(null)]).toEqual([null, null]);
  // An id is enough for a day. The name 5 is no pair of words, so it becomes two empty strings and
  // the rest survives.
  expect(parseToday({ employee: { employee_id: '7', name: 5 } })).toMatchObject({
    employee: { name: { ar: '', en: '' }, is_owner: false },
    variant: 'none',
    needsYou: [],
    payslip: null,
    performance: { kind: 'none' },
    leave: [],
    openRequests: [],
    news: [],
    counts: { inbox_unread: 0 },
    kpi: null,
    signer: null,
    home: { canSave: false, glance: null },
  });
});

test('lists are cut to what a card shows', () => {
  const many = (count: number) => Array.from({ length: count }, (_, at) => ({ id: `${at}` }));
  const data = parseToday(
    bootstrapOf({
      needs_you: [{ kind: 'sample_approvals' }, { kind: 'approval' }, { kind: 'alert' }, { kind: 'sample_approvals' }],
      leave_balance: [{ type: 'sick' }, { type: 'annual', total_days: 21 }, { type: 'annual' }, 7],
      news: many(7),
      events: many(4),
    }),
  );
  // The approval goes because it has no `entity_ref`, the second `sample_approvals` because it is
  // a repeat.
  expect(data?.needsYou.map(({ kind }) => kind)).toEqual(['sample_approvals', 'alert']);
  // The first annual entry wins over the second, the 7 is dropped, and annual leads although sick
  // came first.
  expect(data?.leave.map(({ type, total_days: total }) => [type, total])).toEqual([
    ['annual', 21],
    ['sick', null],
  ]);
  expect([data?.news.length, data?.events.length]).toEqual([5, 3]);
});

const team = { kind: 'team_status', data: { team_size: 6, net: iqd(111), target: iqd(222), achievement_pct: 50 } };
const company = { kind: 'owner_sales', data: { mtd: iqd(333), last_year_mtd: iqd(444) } };
const approvals = ['leave:1', 'design_request:2', 'reimbursement:3'].map((entity_ref) => ({
  kind: 'approval',
  entity_ref,
}));

test.each([
  ['the owner', { is_owner: true }, company, [333, 444, 555], 3],
  ['a country manager', { role_code: 'country_manager' }, team, [111, 222], 3],
  ['a manager', { role_code: 'warehouse_manager', is_manager: true }, team, [], 3],
  ['a team leader', { role_code: 'supervisor', is_manager: true }, team, [], 2],
  ['HR', { is_hr: true, role_code: 'hr' }, company, [], 3],
])('%s sees the money and the approvals of the role', (_, employee, performance, money, waiting) => {
  // Each amount has its own number, so the result tells which source it came from. 666, in an open
  // request, is expected for none of these roles, and 555 for the owner alone.
  const today = {
    performance,
    needs_you: approvals,
    owner_waiting: [{ entity_ref: 'reimbursement:9', amount: iqd(555) }],
    open_requests: [{ id: '4', type: 'reimbursement', status: 'pending_hr', detail: { amount: iqd(666) } }],
  };
  const data = parseToday(bootstrapOf(today, employee));
  // Searching the whole JSON also finds amounts in fields that no assertion names. The pattern
  // wants digits after the key, so an `amount` that holds a money object is passed over and the
  // number inside it is matched.
  const amounts = [...JSON.stringify(data).matchAll(/"amount":(\d+)/g)].map(([, amount]) => Number(amount));
  expect([amounts, data?.needsYou.length]).toEqual([money, waiting]);
});

test('rows of the phone keep the amount of a claim for its owner and for who decides on it', () => {
  const row = (id: string, type: string) => ({
    id,
    version: 1,
    updated_at: null,
    data: { type, status: 'pending_manager', detail: { category: 'travel', amount: iqd(5), from_date: '2026-03-01' } },
  });
  const rows = parseVaultRequests([row('1', 'reimbursement'), row('2', 'bonus'), { ...row('3', ''), data: null }]);
  expect(rows[0]?.detail).toMatchObject({ category: 'travel', from: '2026-03-01', working_days: null });
  const seen = (...of: ['hr' | 'team_leader', 'approvals' | 'requests']) =>
    applyRowPolicy(rows, ...of).map(({ id, detail }) => [id, detail.amount?.amount]);
  expect(seen('hr', 'approvals')).toEqual([
    ['1', 5],
    ['2', 5],
  ]);
  // As an approver, the team leader does not get the claim at all and gets the bonus without its
  // amount. Among requests, the claim keeps its 5.
  expect(seen('team_leader', 'approvals')).toEqual([['2', undefined]]);
  expect(seen('team_leader', 'requests')).toHaveLength(2);
  expect(seen('team_leader', 'requests')[0]).toEqual(['1', 5]);
});

test('figures that do not fit their kind are left out, and the report says why', () => {
  const issue = (performance: unknown) => performanceIssue(bootstrapOf({ performance }));
  expect(issue(undefined)).toEqual({ reason: 'missing', kind: null });
  expect(issue({ kind: 'rep_sales', data: {} })).toEqual({ reason: 'unparsed', kind: 'rep_sales' });
  expect(issue({ kind: 'x'.repeat(40) })?.kind).toHaveLength(32);
  // A figure of 0 is still a figure, so there is nothing to report.
  expect(issue({ kind: 'rep_sales', data: { pieces_sold: 0 } })).toBeNull();
});

test('the extras tell "no shortcuts chosen" from "no shortcuts known", and read amounts in every form', () => {
  const keys = (today: object) => parseHomeExtras({ today }).savedKeys;
  // Undefined stands for a field that was not sent, null for one sent as null. In a list, a blank
  // or repeated key becomes an empty string, so 'b' keeps the fourth place.
  expect([keys({}), keys({ home_shortcuts: null }), keys({ home_shortcuts: { keys: ['a', ' ', 'a', 'b'] } })]).toEqual([
    undefined,
    null,
    ['a', '', '', 'b'],
  ]);
  const glance = (given: object) => parseHomeExtras({ today: { glance: { scope: 'team', ...given } } }).glance;
  expect(glance({ scope: 'region' })).toBeNull();
  // Counts become whole and never negative: 2.7 gives 2 and -3 gives 0.
  expect(glance({ sales_today: { amount: '12.5' }, collected_today_iqd: '12', in_field: 2.7, on_leave: -3 })).toEqual({
    scope: 'team',
    salesToday: 12.5,
    collectedToday: null,
    inField: 2,
    fieldPeople: 0,
    onLeave: 0,
    prev3AvgMtd: null,
  });
});
