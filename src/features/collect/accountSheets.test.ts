import { expect, test } from 'vitest';

import { debtsSheet, statementSheet } from './accountSheets';

/** Every label reads as its own name. */
type Labels = Parameters<typeof statementSheet>[1] & Parameters<typeof debtsSheet>[1];
const labels = new Proxy({} as Labels, { get: (_, name) => String(name) });

test('a statement', () => {
  const invoice = {
    no: 'F1',
    date: '2026-01-05',
    end_date: '2026-03-05',
    amount_iqd: 900,
    paid_iqd: 400,
    remaining_iqd: 500,
  };
  const { rows, fileName, columns } = statementSheet(
    {
      account: { name: 'الشفاء', cust_acc: '10/2' },
      invoices: [
        { ...invoice, days_left: 4 },
        { ...invoice, no: 'F2', days_left: -1 },
      ],
    },
    labels,
    '2026-02-01',
  );
  const cells = rows.map((row) => columns.map(({ key }) => row[key]).join('|'));
  expect(cells).toEqual([
    'الشفاء||||||',
    'customer: 10/2|date: 01/02/2026|||||',
    '||||||',
    'F1|05/01/2026|05/03/2026|900|400|500|4',
    'F2|05/01/2026|05/03/2026|900|400|500|-1',
    'total|||1800|800|1000|',
  ]);
  expect(fileName).toBe('statement-10/2-2026-02-01');
});

test("the debts end with the server's total", () => {
  const account = { cust_acc: '7', name: 'A', open_iqd: 100, count: 2, oldest_days: 9 };
  const { rows } = debtsSheet({ accounts: [account, account], total_iqd: 950 }, labels, '2026-02-01');
  expect(rows[0]).toMatchObject({ acc: '7', province: '', salesman: '', open: 100 });
  expect(rows.at(-1)).toMatchObject({ name: 'total', open: 950, count: 4, oldest: '' });
});
