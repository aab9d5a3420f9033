import { expect, test } from 'vitest';

import { cleanFilters, countedOn, filterAccounts, type ListedAccount, sortAccounts } from './accountList';
import { parseAccounts } from './accountReads';

const account = (cust_acc: string, more: Partial<ListedAccount> = {}): ListedAccount => ({
  cust_acc,
  name: `Pharmacy ${cust_acc}`,
  province: null,
  open_iqd: 0,
  oldest_days: 0,
  min_days_left: 0,
  near_end: 0,
  overdue: 0,
  ...more,
});
const ids = (accounts: readonly ListedAccount[]) => accounts.map(({ cust_acc }) => cust_acc).join(' ');

test('only filters that are set go to the server', () => {
  expect(cleanFilters({ from: '2026-01-01', to: '', salesman: [], q: '  ', age_min: 0, amount_min: 5 })).toEqual({
    from: '2026-01-01',
    amount_min: 5,
  });
  expect(cleanFilters({ q: ' شفاء ', salesman: [12] })).toEqual({ q: 'شفاء', salesman: [12] });
});

test('accounts are found by name, province and number', () => {
  const accounts = [
    account('AB7', { overdue: 1 }),
    account('c9', { name: 'shifa', near_end: 2 }),
    account('1', { province: 'Basra', overdue: 1 }),
    account('41020', { name: 'أحمد' }),
  ];
  expect(ids(filterAccounts(accounts, 'all', ' SHIFA '))).toBe('c9');
  expect(ids(filterAccounts(accounts, 'all', 'AB7'))).toBe('AB7');
  expect([ids(filterAccounts(accounts, 'all', '٤١٠')), ids(filterAccounts(accounts, 'all', 'احمد'))]).toEqual([
    '41020',
    '41020',
  ]);
  expect(ids(filterAccounts(accounts, 'all', 'C9'))).toBe('c9');
  expect(ids(filterAccounts(accounts, 'over', 'basra'))).toBe('1');
  expect(ids(filterAccounts(accounts, 'over', ''))).toBe('AB7 1');
  expect(ids(filterAccounts(accounts, 'near', ''))).toBe('c9');
});

test('an old list is filtered by the days of today', () => {
  const accounts = [
    account('late', { min_days_left: -3, overdue: 1 }),
    account('soon', { min_days_left: 2, near_end: 1 }),
    account('then', { min_days_left: 10 }),
    account('none', { min_days_left: null }),
  ];
  const after = (days: number) => {
    const today = accounts.map((each) => countedOn(each, days));
    return [ids(filterAccounts(today, 'near', '')), ids(filterAccounts(today, 'over', ''))];
  };
  expect([after(0), after(3), after(11)]).toEqual([
    ['soon', 'late'],
    ['then', 'late soon'],
    ['', 'late soon then'],
  ]);
});

test('equal accounts keep their order', () => {
  const accounts = [
    account('a', { open_iqd: 5, oldest_days: 9, min_days_left: 3 }),
    account('b', { open_iqd: 7, oldest_days: 9, min_days_left: 1 }),
    account('c', { open_iqd: 7, oldest_days: 2, min_days_left: 3 }),
  ];
  expect(['amount', 'old', 'due', '?'].map((order) => ids(sortAccounts(accounts, order)))).toEqual([
    'b c a',
    'b a c',
    'b c a',
    'b c a',
  ]);
  expect(ids(sortAccounts([account('none', { min_days_left: null }), ...accounts], 'due'))).toBe('b c a none');
});

test('a server that says null for an empty list has said that there is none', () => {
  expect(parseAccounts({ accounts: null })).toMatchObject({ accounts: [] });
  expect(parseAccounts({})).toBeNull();
});
