/*
 * Checks the texts that tell an employee who decides on a request and what a leave costs: the
 * route from a quote, the offline guess, the reasons, the cost and the route of a request already
 * sent. Sample steps go through parseRouteStep first, and quote lays changes over fixed defaults.
 * The context answers with text keys and their values, so the expectations do not depend on a
 * translation.
 */
import { expect, test } from 'vitest';

import { decidedStep, keyContext, step } from '@/features/inbox/testing/sampleApproval';

import { parseRouteStep } from '../approvalRows';
import { type LeaveQuote, offlineRouteVM, quoteFactsVM, quoteRouteVM } from '../data/quoteRoute';
import { requestRouteVM } from '../requestRoute';
import { reasonLines } from '../routeReasons';

const ctx = keyContext();
const routeOf = (...steps: object[]) => steps.map((each) => parseRouteStep(each)!);
const quote = (changes: Partial<LeaveQuote> = {}): LeaveQuote => ({
  route: routeOf(step('manager'), step('hr')),
  reasons: [],
  working_days: 3,
  balance_after: 4,
  unpaid_days: 0,
  credit_days: 0,
  signed_authorisation_required: false,
  parts: [],
  ...changes,
});
const nodes = (view: ReturnType<typeof quoteRouteVM>) => view && view.nodes.map(({ label }) => label);
const nameless = { approver_name: null };

// Null stands for no view at all, an empty list for a view without nodes. A nameless manager gives
// null, while a missing quote falls back to a bare manager step.
test.each<[string, LeaveQuote | null, string[] | null]>([
  ['two steps', quote(), ['services.your_manager_name MANAGER', 'common.hr']],
  ['one step', quote({ route: routeOf(step('manager')) }), ['services.your_manager_name MANAGER', 'services.final']],
  ['a manager without a name', quote({ route: routeOf(step('manager', nameless), step('hr')) }), null],
  ['one who decides alone', quote({ route: routeOf(step('approver')) }), ['services.name_decides_alone APPROVER']],
  ['nobody yet', quote({ route: routeOf(step('approver', nameless)) }), []],
  ['no need for anybody', quote({ route: [], reasons: ['activity_auto'] }), []],
  ['no quote', null, ['services.your_manager']],
])('the way of a request with %s', (_, given, expected) => {
  expect(nodes(quoteRouteVM(ctx, given))).toEqual(expected);
});

test('offline the way is guessed from the kind of leave', () => {
  const unpaid = offlineRouteVM(ctx, 'unpaid');
  expect([nodes(unpaid), unpaid?.notes]).toEqual([
    ['services.your_manager', 'common.hr'],
    ['services.reason_unpaid_manager_then_hr'],
  ]);
  // A personal approver takes the place of the whole guess, so the two nodes from above become
  // one.
  const employee = { personal_approver: { name: { ar: '', en: 'Layla' } } };
  expect(nodes(offlineRouteVM(ctx, 'unpaid', { employee }))).toEqual(['services.name_decides_alone Layla']);
});

test('reasons are told once, and only where they are true', () => {
  const [manager, hr] = [step('manager'), step('hr')];
  // day_off stands twice to show that its line is not repeated. toString is a name that plain
  // objects inherit, so a bare lookup by code would find something for it; no line may come of
  // that.
  const codes = ['short_rule_within', 'over_balance', 'day_off', 'day_off', 'toString'];
  expect(reasonLines(ctx, codes, [manager, hr])).toEqual(['services.reason_day_off']);
  expect(reasonLines(ctx, codes, [manager, hr], 'sent')).toHaveLength(2);
  expect(reasonLines(ctx, codes, [manager])[0]).toBe('services.2_days_or_less_a_month');
});

test('what a leave costs', () => {
  const calc = (changes: Partial<LeaveQuote>, type = 'annual') => quoteFactsVM(ctx, quote(changes), type)?.calc;
  // With the defaults, 3 working days leave a balance of 4. A balance of -2.4 is shown as a whole
  // −2, and work_day_off without credit days has no line.
  expect([
    calc({}),
    calc({ balance_after: -2.4 }),
    calc({}, 'unpaid'),
    calc({ credit_days: 1 }, 'work_day_off'),
    calc({}, 'work_day_off'),
  ]).toEqual([
    'services.working_days_leaves_balance 3 4',
    'services.working_days_balance_becomes 3 −2',
    'services.working_days_count 3 3',
    'services.credit_days_added 1',
    null,
  ]);
  const part = {
    from: '2026-12-30',
    to: '2026-12-31',
    year: 2026,
    working_days: 2,
    balance_after: null,
    unpaid_days: 1,
  };
  // The part has no balance_after, which selects the line without a balance. Two days in one month
  // are drawn together as 30–31, and a single part is enough for partsNote to appear.
  expect(quoteFactsVM(ctx, quote({ parts: [part] }), 'annual')).toMatchObject({
    parts: ['services.quote_part_line_nobal 30–31 common.month_12 2026 2 2026 · services.quote_part_unpaid 1'],
    partsNote: 'services.quote_two_requests_note',
  });
});

test('a request on its way shows each step, and who ended it', () => {
  // The owner step has no name and drops out of the result, so hr is found at index 1 although it
  // is third in the route.
  const route = routeOf(decidedStep('manager', 'Omar'), step('owner', nameless), step('hr'));
  const states = (status: string) => requestRouteVM(ctx, status, route).map(({ label, state }) => `${label} ${state}`);
  const manager = 'services.your_manager_name MANAGER';
  expect(states('pending_hr')).toEqual([`${manager} done`, 'common.hr now']);
  expect(states('rejected')).toEqual([`${manager} declined`, 'common.hr next']);
  expect(requestRouteVM(ctx, 'pending_hr', route)[1]).toMatchObject({ waiting: 'services.with_hr', decidedBy: null });
});
