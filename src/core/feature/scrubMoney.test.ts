import { expect, test } from 'vitest';

import { scrubMoney } from './scrubMoney';
import { mayDecideHr, mayDecideType, todayVariant } from './todayVariant';

test('no amount is left at any depth, except where it may stay', () => {
  const b = { amount: 5, currency: 'IQD', usd: 1 };
  const value = { a_iqd: 1, b, c: [{ usd: 2, d: 3, liquid: 4 }, 'x'], d: [b, { b }] };
  expect(scrubMoney(value)).toEqual({ c: [{ d: 3, liquid: 4 }, 'x'], d: [{}] });
  expect(scrubMoney(value, { alsoKeys: (key) => key === 'd' })).toEqual({ c: [{ liquid: 4 }, 'x'] });
  expect(scrubMoney(value, { keep: ['b', 'd.b'] })).toMatchObject({ b, d: [{ b }] });
  expect(value.a_iqd).toBe(1);
});

test.each([
  [{ is_owner: true, is_hr: true }, 'owner'],
  [{ is_hr: true, role_code: 'supervisor' }, 'hr'],
  [{ is_manager: true, role_code: 'supervisor' }, 'team_leader'],
  [{ is_manager: true, role_code: 'country_manager' }, 'country_manager'],
  [{ is_manager: true, role_code: 'medical_rep' }, 'manager'],
  [{ role_code: 'medical_rep' }, 'rep'],
  [{ role_code: 'driver', is_manager: 1 }, 'none'],
] as const)('%o is a face of its own: %s', (employee, variant) => {
  expect(todayVariant(employee)).toBe(variant);
});

test('a team leader decides on leave, and not on money', () => {
  expect(todayVariant({}, 'rep_sales')).toBe('rep');
  expect([mayDecideHr('manager'), mayDecideHr('team_leader')]).toEqual([true, false]);
  const types = ['leave', 'team_request', 'reimbursement', 'hr_request'];
  expect(types.map((type) => mayDecideType('team_leader', type))).toEqual([true, true, false, false]);
});
