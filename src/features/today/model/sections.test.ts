import { expect, test } from 'vitest';

import { bootstrapOf } from '../testing/fakeDay';
import { type SectionExtras, todaySections } from './sections';
import { parseToday } from './todayData';

const need = { kind: 'document', title: 'Contract' };
const payslip = { payslip_id: 'p' };
const iqd = { amount: 1, currency: 'IQD' };
const team = { kind: 'team_status', data: { team_size: 6, team_pieces: {}, net: iqd } };
const news = [{ id: 'n' }];
const kpi = { month: '2026-03', score: 31, visits: { pct: 28, done: 0, target: 200 } };

function idsOf(employee: object, today: object, extras?: SectionExtras): string {
  const data = parseToday(bootstrapOf(today, employee));
  return data
    ? todaySections(data, extras)
        .map(({ id, size }) => (size ? `${id}:${size}` : id))
        .join(' ')
    : '';
}

test.each([
  [
    'a representative',
    {},
    {
      needs_you: [need],
      payslip_ready: payslip,
      performance: { kind: 'rep_sales', data: { pieces_sold: 1 } },
      kpi,
      news,
    },
    'header status kpi pulse my_sales my_visits payroll:compact news',
  ],
  [
    'a team leader',
    { role_code: 'supervisor' },
    { needs_you: [need], payslip_ready: payslip, performance: team, news },
    'header status pulse team_pieces my_team payroll:compact',
  ],
  [
    'a country manager',
    { role_code: 'country_manager' },
    { performance: team, payslip_ready: payslip, news },
    'header status team_sales my_team news',
  ],
  ['a country manager without figures', { role_code: 'country_manager' }, {}, 'header status team_sales sales_error'],
  [
    'HR',
    { is_hr: true },
    { signer: { kind: 'hr' }, performance: { kind: 'hr_queue', data: { company: {} } } },
    'header status signature_setup hr_today',
  ],
  [
    'the owner',
    { is_owner: true },
    { owner_waiting: [{ entity_ref: 'leave:1' }], performance: { kind: 'owner_sales', data: { mtd: iqd } } },
    'header status owner_sign owner_payroll owner_sales',
  ],
  ['the office', { role_code: 'driver' }, { payslip_ready: payslip, events: news }, 'header status payroll:full news'],
])('the day of %s', (_, employee, today, ids) => expect(idsOf(employee, today)).toBe(ids));

test('problems come first, tasks go after the score, and a designer has the queue on top', () => {
  const today = { kpi, needs_you: [need], open_requests: [{ id: '1', type: 'leave', status: 'pending_hr' }] };
  const extras = { outboxProblems: 1, tasks: true };
  expect(idsOf({}, today, extras)).toBe('header status outbox kpi tasks pulse my_visits my_requests');
  expect(idsOf({}, { ...today, kpi: null }, extras)).toBe('header status outbox tasks pulse my_requests');
  expect(idsOf({}, today, { designer: true })).toBe('header status pulse designer my_requests kpi my_visits');
  expect(idsOf({}, {}, { queuedRequests: 1 })).toBe('header status my_requests');
});
