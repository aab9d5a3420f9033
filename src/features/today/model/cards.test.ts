import { expect, test } from 'vitest';

import { newsVM } from '@/features/news/newsVM';

import { bootstrapOf, keyCtx, outboxRow, plainly } from '../testing/fakeDay';
import { hrTodayVM } from './hrDayVM';
import { myRequestsVM } from './myRequestsVM';
import { payrollVM } from './payrollVM';
import { bodyOf } from './screenState';
import { targetsRowVM } from './targetsRowVM';
import { cmTeamVM, myTeamVM } from './teamVM';
import { parseToday } from './todayData';

const dayOf = (today: object) => {
  const data = parseToday(bootstrapOf(today));
  if (!data) throw new Error('no day');
  return data;
};
const name = (en: string) => ({ ar: '', en });

test('my requests: first what is on the phone, then who has each of the others', () => {
  const step = (by: string | null, decided_at: string | null = null) => ({
    step: by ? 'manager' : 'hr',
    approver_name: by && name(by),
    decided_at,
  });
  const { openRequests: open } = dayOf({
    open_requests: [
      {
        id: '1',
        type: 'leave',
        status: 'pending_hr',
        detail: { working_days: 3, from: '2026-03-22', to: '2026-03-24' },
        route: [step('Omar', '2026-03-09T11:02:00Z'), step(null)],
      },
      { id: '2', type: 'reimbursement', status: 'pending_manager', detail: {}, route: [step('Layla')] },
      { id: '3', type: 'hr_request', status: 'pending_hr', detail: { kind: 'other' }, route: [step(null)] },
      { id: '4', type: 'outside_invoice', status: 'pending_manager', detail: {}, route: [step(null)] },
      { id: '5', type: 'reimbursement', status: 'pending_manager', detail: {}, route: [step(null)] },
    ],
  });
  const row = outboxRow({ body: { leave_type: 'annual', from: '2026-03-12' } });
  const queued = [
    { id: row.id, days: 0, body: bodyOf(row), created_at: row.created_at, isSent: false, isUnsure: false },
  ];
  const own = open.map((request) => ({
    ...request,
    detail: { ...request.detail, amount: { amount: 85000, currency: request.id === '5' ? 'USD' : 'IQD' } },
  }));
  const links = { request: (id: string) => `/requests/${id}`, all: null };
  const vm = myRequestsVM(keyCtx, { queued, open, own, manager: name('Omar'), links });
  const lines = vm?.rows.map(({ title, meta, steps, target }) => [
    title,
    meta,
    steps.map(({ label, state }) => `${label} ${state}`),
    target,
  ]);
  expect(plainly(lines)).toEqual([
    [
      'common.leave_kind_annual',
      'today.dates_created_offline 12 common.month_3',
      ['today.on_your_phone now', 'Omar next'],
      null,
    ],
    [
      'today.leave_type_days today.leave_type_generic 3',
      '22–24 common.month_3',
      ['Omar done', 'common.hr now'],
      '/requests/1',
    ],
    [
      'today.claim_type_amount Today.type_claim 85,000',
      null,
      ['today.your_manager_name_final Layla now'],
      '/requests/2',
    ],
    ['common.hr_request_kind_other', null, [], '/requests/3'],
    ['osi.invoice', null, [], '/requests/4'],
    ['Today.type_claim', null, [], '/requests/5'],
  ]);
  expect(myRequestsVM(keyCtx, { queued: [], open: [], own, manager: null, links })).toBeNull();
});

test.each([
  ['2026-03-09T20:30:00Z', 'today.issued_yesterday_opens_after_confirm'],
  ['2026-03-09T21:30:00Z', 'today.issued_today_opens_after_you_confirm'],
  ['2026-03-01T09:00:00Z', 'today.issued_date_opens_after_confirm 1 common.month_3'],
  [null, 'today.opens_after_you_confirm_its_you'],
])('a payslip of %s: %s', (issued_at, meta) => {
  const slip = { period: '2026-02', issued_at, payslip_id: 'p' };
  expect(payrollVM(keyCtx, slip, 'full', null)).toMatchObject({
    title: 'today.your_month_payslip_is_ready common.month_2',
    meta,
    view: null,
  });
  expect(payrollVM(keyCtx, slip, 'compact', '/payroll/p')).toMatchObject({ hidden: null, view: 'today.view_payslip' });
});

test('news: a meeting that is called off is told, an announcement that is taken back is not', () => {
  const meeting = { date: '2026-03-12', start_time: '10:00:00', place: ' ' };
  const { news, events } = dayOf({
    news: [
      { id: '1', kind: 'meeting', title: 'Team', meeting },
      { id: '2', kind: 'meeting', title: 'Off', meeting, status: 'cancelled' },
      { id: '3', kind: 'announcement', title: 'Gone', status: 'cancelled' },
      { id: '4', title: 'Hours', author: { display: 'tarvo_hr' } },
      { id: '5', title: ' ' },
    ],
    events: [{ id: 'e', title: 'Cardiology', starts_at: '2026-03-13T22:00:00Z', place: name('Hall') }],
  });
  const links = { post: () => null, event: () => '/e', all: null };
  const vm = newsVM(keyCtx, { news, events, showEvents: true, links });
  expect(plainly(vm?.rows.map(({ key, chip, meta, cancelled }) => [key, chip?.day, meta, cancelled]))).toEqual([
    ['1', 12, '10:00', false],
    ['2', 12, 'news.cancelled', true],
    ['4', null, 'news.author.tarvo_hr', false],
    ['event:e', 14, 'today.time_place 01:00 Hall', false],
  ]);
  expect(newsVM(keyCtx, { news: news.slice(2, 3), events, showEvents: false, links })).toBeNull();
});

test('HR sees who is behind the numbers, and opens what HR decides on', () => {
  const { performance } = dayOf({
    performance: {
      kind: 'hr_queue',
      data: {
        company: {
          headcount: 64,
          on_leave_today: 2,
          on_leave_people: [
            { employee_id: '1', name: 'Noor', kind: 'annual', to: '2026-03-10' },
            { employee_id: '2', name_ar: 'علي', to: '2026-03-12' },
          ],
          new_requests_people: [
            { id: '7', type: 'leave', status: 'pending_hr', submitted_at: '2026-03-10T05:05:00Z', name_en: 'Ali' },
            { id: '8', type: 'leave', status: 'pending_manager', name_en: 'Ali' },
          ],
        },
      },
    },
  });
  const vm = performance.kind === 'hr_queue' ? hrTodayVM(keyCtx, performance.data.company) : null;
  expect(
    plainly(vm?.stats.map(({ sheet }) => sheet?.rows.map(({ title, meta, target }) => [title, meta, target]))),
  ).toEqual([
    [
      ['Noor', 'common.leave_kind_annual · today.leave_back_tomorrow', null],
      ['علي', 'today.leave_until 12 common.month_3', null],
    ],
    [
      ['Ali', 'inbox.filter_leave · today.waiting_for_hr · 08:05', '/approvals/leave/7'],
      ['Ali', 'inbox.filter_leave · today.with_the_manager', null],
    ],
  ]);
});

const away = (...ids: string[]) =>
  ids.map((id) => ({ employee_id: id, first_name: name(`N${id}`), approved: id !== '0' }));
const teamOf = (week: readonly object[], more: object = {}) => {
  const { performance } = dayOf({ performance: { kind: 'team_status', data: { team_size: 12, week, ...more } } });
  if (performance.kind !== 'team_status') throw new Error('no team');
  return performance.data;
};

test('the team today, and the days on which too many are away', () => {
  const today = { date: '2026-03-10', on_leave: away('0', '1', '2', '3', '4', '5', '6', '7') };
  const clash = { date: '2026-03-12', on_leave: [], cover_clash: true };
  const vm = myTeamVM(keyCtx, teamOf([today, clash], { members: away('1', '2') }));
  expect(plainly(vm)).toMatchObject({
    counts: 'today.n1_at_work_n2_on_leave 4 8',
    off: { more: 1, a11y: 'today.off_today_names N1, N2, N3, N4, N5, N6, N7' },
    clash: { text: 'today.cover_clash_on_weekday common.weekday_5', warning: true },
    more: 10,
  });
  const ofYesterday = myTeamVM(
    keyCtx,
    teamOf([
      { date: '2026-03-09', on_leave: away('1') },
      { ...today, on_leave: [] },
    ]),
  );
  expect(ofYesterday).toMatchObject({ counts: 'today.n1_at_work_n2_on_leave 12 0 none', off: null, clash: null });
  const off = myTeamVM(keyCtx, teamOf([clash, { ...clash, date: '2026-03-14' }]));
  expect(off).toMatchObject({
    counts: 'today.day_off_today',
    off: null,
    clash: { text: 'today.cover_clash_days 2' },
    more: 0,
  });
  expect(myTeamVM(keyCtx, { week: null, team_size: 0, members: null })).toBeNull();

  const large = cmTeamVM(keyCtx, teamOf([today], { team_pieces: { reps: 18, reps_on_pace: 11 } }));
  expect(large?.rows.map(({ key, tone }) => [key, tone])).toEqual([
    ['presence', 'blue'],
    ['pace', 'amber'],
  ]);
  expect(cmTeamVM(keyCtx, teamOf([]))).toBeNull();
  const lastMonth = teamOf([], { period: '2026-02', team_pieces: { reps: 18, reps_on_pace: 11 } });
  expect(cmTeamVM(keyCtx, lastMonth)).toBeNull();
});

test.each([
  [{ total: 4, manual: 4 }, 'blue team_targets.set_manually_of 4 4'],
  [{ total: 4, manual: 4, set_ok: 3 }, 'amber sales.v2_set_ok_of 4 3'],
  [{ total: 0, manual: 0 }, null],
])('a brand whose people have their targets %o', (counts, shown) => {
  const row = targetsRowVM(keyCtx, { counts, brandId: 'b', brandName: 'Cardeva', period: '2026-04' });
  expect(row && `${row.tone} ${row.meta}`).toBe(shown);
  if (row) expect(row.target).toBe('/targets?brand_id=b&period=2026-04');
});
