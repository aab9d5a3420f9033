/*
 * Checks the first and last rows of the debts sheet.
 */
import { expect, test } from 'vitest';

import { debtsSheet } from './accountSheets';

/** Every label reads as its own name. */
type Labels = Parameters<typeof debtsSheet>[1];
const labels = new Proxy({} as Labels, { get: (_, name) => String(name) });

// The same account twice gives 200 open, so 950 can only be the given total, while the count of 4
// is added up from the rows.
test("the debts end with the server's total", () => {
  const account = { cust_acc: '7', name: 'A', open_iqd: 100, count: 2, oldest_days: 9 };
  const { rows } = debtsSheet({ accounts: [account, account], total_iqd: 950 }, labels, '2026-02-01');
  expect(rows[0]).toMatchObject({ acc: '7', province: '', salesman: '', open: 100 });
  expect(rows.at(-1)).toMatchObject({ name: 'total', open: 950, count: 4, oldest: '' });
});
