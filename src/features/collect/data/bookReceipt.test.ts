import { QueryObserver } from '@tanstack/react-query';
import { beforeEach, expect, test } from 'vitest';

import { queryClient } from '@/core/storage/queryCache';

import { bookReceipt } from './bookReceipt';
import { collectWrites } from './collectWrites';

const PATH = '/collect/accounts/41';
const ACCOUNT = ['collect', 'account', '41', PATH];
const MORE = ['collect', 'more', '41', `${PATH}/more`];
const LIST = ['collect', 'accounts', null, '/collect/accounts'];
const HOME = ['collect', 'home', '/collect/home'];
const receipt = {
  id: 7,
  pay_no: 'PAY-7',
  at: '2026-12-27T10:00:00Z',
  cust_acc: '41',
  total_iqd: 700,
  discount_iqd: 50,
  received_iqd: 650,
  remaining_after_iqd: 800,
  items: [
    { key: 'a', no: 'a', amount_iqd: 500 },
    { key: 'b', no: 'b', amount_iqd: 200 },
  ],
};
beforeEach(() => queryClient.clear());

/** On a page that is open, while the server's next answer is on its way. */
function show(queryKey: readonly unknown[], data: object): void {
  queryClient.setQueryData(queryKey, data, { updatedAt: 5 });
  const queryFn = () => new Promise<never>(() => undefined);
  new QueryObserver(queryClient, { queryKey, queryFn, staleTime: Infinity }).subscribe(() => undefined);
}

test.each(['done', 'earlier'] as const)('the figures that are shown have a payment at once, and once: %s', (kind) => {
  const invoices = [
    { key: 'a', no: 'a', remaining_iqd: 500, days_left: -3 },
    { key: 'b', no: 'b', remaining_iqd: 1000, days_left: 9 },
  ];
  const account = { cust_acc: '41', open_iqd: 1500 };
  const days = [
    { date: '2026-12-26', collected_iqd: 5 },
    { date: '2026-12-27', collected_iqd: 100 },
  ];
  const attention = [
    { kind: 'due_today', cust_acc: '41', no: 'a', amount_iqd: 500 },
    { kind: 'due_today', cust_acc: '41', no: 'b', amount_iqd: 1000 },
    { kind: 'due_today', cust_acc: '42', no: 'a', amount_iqd: 60 },
    { kind: 'near_end', cust_acc: '41', count: 1, amount_iqd: 1500 },
  ];
  const home = {
    as_of: '2026-12-27T09:00:00Z',
    attention,
    open_iqd: 9000,
    overdue_iqd: 600,
    collected_today_iqd: 100,
    collected_month_iqd: 300,
    days,
  };
  show(ACCOUNT, { kind: 'pharmacy', account, invoices });
  show(MORE, { receipts: [] });
  show(HOME, home);
  const other = { cust_acc: '42', open_iqd: 60, count: 1 };
  const listed = { cust_acc: '41', open_iqd: 1500, count: 2, overdue: 1, near_end: 0, min_days_left: -3 };
  show(LIST, { accounts: [listed, other] });

  const payment = { cust_acc: '41', items: [], discount: 50, received: 650, note: null };
  for (const _ of [1, 2])
    collectWrites.receipt(payment, null).after?.({ kind, answer: { receipt }, at: 0, isSame: true });
  expect(queryClient.getQueryData(ACCOUNT)).toMatchObject({
    account: { open_iqd: 800 },
    invoices: [{ key: 'b', paid_iqd: 200, remaining_iqd: 800 }],
  });
  expect(queryClient.getQueryData(MORE)).toMatchObject({ receipts: [{ id: 7, received_iqd: 650 }] });
  expect(queryClient.getQueryData(LIST)).toMatchObject({
    accounts: [{ cust_acc: '41', open_iqd: 800, count: 1, overdue: 0, near_end: 0, min_days_left: 9 }, other],
  });
  expect(queryClient.getQueryData(HOME)).toMatchObject({
    attention: [
      { no: 'b', amount_iqd: 800 },
      { no: 'a', cust_acc: '42', amount_iqd: 60 },
    ],
    open_iqd: 8300,
    overdue_iqd: 100,
    collected_today_iqd: 750,
    collected_month_iqd: 950,
    days: [{ collected_iqd: 5 }, { collected_iqd: 750 }],
  });
  expect(queryClient.getQueryState(HOME)?.dataUpdatedAt).toBe(5);
});

test('a total that was read after the payment does not count it twice', () => {
  const account = { cust_acc: '41', open_iqd: 1500 };
  const invoices = [{ key: 'a', no: 'a', remaining_iqd: 1500 }];
  const home = { as_of: '2026-12-27T10:00:05Z', open_iqd: 8300, overdue_iqd: 0, collected_today_iqd: 750 };
  queryClient.setQueryData(ACCOUNT, { kind: 'pharmacy', account, invoices });
  queryClient.setQueryData(HOME, { ...home, collected_month_iqd: 950 });
  bookReceipt({ receipt });
  expect(queryClient.getQueryData(ACCOUNT)).toMatchObject({ account: { open_iqd: 800 } });
  expect(queryClient.getQueryData(HOME)).toMatchObject(home);
});

test('a payment that cannot be added keeps the later ones out of the totals, until they are read again', () => {
  const home = { open_iqd: 9000, overdue_iqd: 0, collected_today_iqd: 100, collected_month_iqd: 300 };
  const account = { cust_acc: '41', open_iqd: 800 };
  queryClient.setQueryData(HOME, { ...home, as_of: '2026-12-27T09:00:00Z' });
  queryClient.setQueryData(ACCOUNT, { kind: 'pharmacy', account, invoices: [] });
  bookReceipt({ receipt }); // its answer was lost, and the account alone has been read since
  bookReceipt({ receipt: { ...receipt, id: 8, remaining_after_iqd: 100 } });
  expect(queryClient.getQueryData(ACCOUNT)).toMatchObject({ account: { open_iqd: 100 } });
  expect(queryClient.getQueryData(HOME)).toMatchObject(home);
});
