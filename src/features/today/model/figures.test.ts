import { expect, test } from 'vitest';

import { keyCtx, plainly } from '../testing/fakeDay';
import { leaveCompactVM, leaveFullVM, leaveTiles, teamLeaveVM } from './leaveVM';
import { ownerSalesVM } from './ownerSalesVM';
import { cmSignatureAsk, ownerSignVM } from './ownerSignVM';
import { millions, teamSalesVM } from './teamSalesVM';
import type { LeaveBalance, OwnerWaiting } from './todayData';

const M = 1_000_000;
const iqd = (amount: number) => ({ amount, currency: 'IQD' });

test('dinars are told in millions, or in billions', () => {
  const values = [12 * M, 12.34 * M, 1000 * M, 2500 * M, -3.5 * M, -1000].map(millions);
  expect(values.map(({ value, billions }) => value + (billions ? ' B' : ''))).toEqual([
    '12',
    '12.3',
    '1 B',
    '2.50 B',
    '−3.5',
    '0',
  ]);
});

test('a team beside its target; without one there is no percentage', () => {
  const team = {
    period: '2026-03',
    net: iqd(800 * M),
    target: iqd(1250 * M),
    achievement_pct: 132.4,
    team_pieces: null,
  };
  expect(plainly(teamSalesVM(keyCtx, team))).toMatchObject({
    figure: '800',
    unit: 'today.of_amount_m_iqd 1250',
    pct: 132,
    fill: 100,
    marker: null,
    foot: null,
  });
  expect(teamSalesVM(keyCtx, { ...team, achievement_pct: -4 })?.fill).toBe(0);
  expect(teamSalesVM(keyCtx, { ...team, target: null })).toMatchObject({
    unit: 'today.amount_m_iqd',
    pct: null,
    legend: null,
  });
  expect(teamSalesVM(keyCtx, { ...team, net: null })).toBeNull();
});

test('the company beside its last months and last year', () => {
  const sales = (mtd: number, last: number | null, prev3AvgMtd: number | null = null) => {
    const data = { period: '2026-03', mtd: iqd(mtd), last_year_mtd: last === null ? null : iqd(last) };
    return plainly(ownerSalesVM(keyCtx, data, { details: false, prev3AvgMtd }));
  };
  expect(sales(900 * M, 1200 * M, 1000 * M)).toMatchObject({
    compare: [
      { text: 'today.vs_prev3_down 10%', up: false },
      { text: 'today.vs_last_year_down 25% 2025', up: false },
    ],
    bars: [{ fraction: 0.75 }, { label: '2025', fraction: 1 }],
  });
  expect(sales(2500 * M, 2500 * M)).toMatchObject({ figure: '2.50', unit: 'today.b_iqd', compare: [{ up: true }] });
  expect(sales(-5 * M, 0)).toMatchObject({ compare: [], bars: [{ fraction: 0 }], foot: 'today.same_period_last_year' });
});

test('the owner sees what to sign, how much it is about and for how long it has waited', () => {
  const item = (entityRef: string, more: Partial<OwnerWaiting>): OwnerWaiting => ({
    entityRef,
    type: 'reimbursement',
    requester: null,
    title: null,
    from: null,
    to: null,
    workingDays: null,
    amount: null,
    waitingSince: null,
    ...more,
  });
  const decision = {
    key: 'rq:1',
    name: 'n',
    title: 't',
    meta: null,
    target: '/requests/fms/1',
    at: '2026-03-03T05:00:00Z',
  };
  const vm = ownerSignVM(
    keyCtx,
    [
      item('leave:1', { type: 'leave', from: '2026-04-01', workingDays: 26, waitingSince: '2026-03-08T23:30:00Z' }),
      item('reimbursement:2', { amount: { amount: 15_000, currency: 'USD' }, waitingSince: '2026-03-10T03:30:00Z' }),
      item('reimbursement:3', { amount: iqd(250_000.4), waitingSince: '2026-03-11T00:00:00Z' }),
    ],
    (ref) => `/${ref}`,
    [decision],
  );
  expect(plainly(vm?.rows.map(({ meta, waiting, target }) => [meta, waiting, target]))).toEqual([
    ['1 common.month_4 · owner.days_count 26', 'owner.waiting_days 1', '/leave:1'],
    ['$150.00', 'owner.waiting_since_today', '/reimbursement:2'],
    ['250,000 IQD', null, '/reimbursement:3'],
    [null, 'owner.waiting_days 7', '/requests/fms/1'],
  ]);
  const cm = { kind: 'cm', saved: false };
  expect([
    cmSignatureAsk(cm, null, '2026-03-10'),
    cmSignatureAsk(cm, '2026-03-10', '2026-03-10'),
    cmSignatureAsk({ ...cm, saved: true }, null, '2026-03-10'),
    cmSignatureAsk({ ...cm, kind: 'hr' }, null, '2026-03-10'),
  ]).toEqual([true, false, false, false]);
});

const balance = (more: Partial<LeaveBalance>): LeaveBalance => ({
  type: 'annual',
  remaining_days: null,
  total_days: null,
  used_days: null,
  breakdown: null,
  ...more,
});

test('a leave balance explains itself', () => {
  const breakdown = { opening: -2.25, corrections: -1.5, worked_days_off: 1, taken: 6, waiting: 0 };
  const annual = balance({ remaining_days: 30, total_days: 21, breakdown });
  const sick = balance({ type: 'sick', used_days: 0 });
  const [ring, stone] = leaveTiles({ ...keyCtx, lang: 'ar' }, [annual, sick]);
  expect([ring, stone]).toMatchObject([
    { kind: 'ring', fraction: 1 },
    { kind: 'stone', number: 0 },
  ]);
  const values = ring && 'breakdown' in ring ? ring.breakdown?.map(({ value }) => value) : null;
  expect(values).toEqual(['−2.3', '−1.5', '+1', '−6'].map((text) => `\u2066${text}\u2069`));
  expect(leaveTiles(keyCtx, [balance({ remaining_days: 3, total_days: 0 })])).toMatchObject([
    { kind: 'plain', sub: null },
  ]);

  const queued = [3, 40].map((days) => ({ id: `${days}`, days, body: {}, created_at: '' }));
  expect(leaveFullVM(keyCtx, [annual], queued.slice(0, 1))?.note).toBe('today.becomes_days_once_waiting_sent 27');
  expect(leaveFullVM(keyCtx, [annual], queued)?.note).toBe('today.becomes_days_once_waiting_sent 0');
  expect(leaveFullVM(keyCtx, [], queued)).toBeNull();
  expect([
    leaveCompactVM(keyCtx, [annual, sick]),
    leaveCompactVM(keyCtx, [sick]),
    leaveCompactVM(keyCtx, []),
  ]).toMatchObject([
    { title: 'today.annual_left_sick_used 30 0' },
    { title: 'today.leave_type_days today.sick 0 · today.used_this_year' },
    null,
  ]);
});

test('the leave of somebody in the team names who approved it', () => {
  const by = { ar: '', en: 'Omar' };
  const route = [
    { decided_by: by, decided_at: '2026-03-09T22:00:00Z' },
    { decided_by: null, decided_at: null },
  ];
  const leave = { requester: null, title: null, from: '2026-03-12', to: null, working_days: 1, route };
  expect(plainly(teamLeaveVM(keyCtx, leave))).toEqual({
    name: '',
    title: 'today.leave_type_generic',
    dates: 'today.days_dates 1 12 common.month_3',
    approvals: ['today.team_leave_approved_by Omar 10 common.month_chip_3'],
  });
});
