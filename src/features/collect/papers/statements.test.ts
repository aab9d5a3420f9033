import { expect, test } from 'vitest';

import { parsePaid } from '../data/teamReads';
import { paidModel, paidPdfHtml } from './paidPaper';
import { returnsHistorySheets } from './returnsHistorySheets';
import { statementModel } from './statementModel';
import { statementPdfHtml } from './statementPapers';

const NOW = '2025-04-11T09:30:00';

test('a statement groups the invoices of its period by salesman', () => {
  const invoice = (no: string, date: string, salesman_no: number | null, type: number | null = null) => ({
    no,
    date,
    salesman_no,
    type,
    year: null,
    due_date: '2025-04-01',
    end_date: null,
    amount_iqd: 900,
    paid_iqd: 400,
    remaining_iqd: 500,
    salesman: 'علي - 07701234567 2024',
  });
  const invoices = [
    invoice('10', '2025-03-01', 2),
    invoice('9', '2025-03-01', 2, 0),
    invoice('3', '2025-03-31', null),
    invoice('4', '2025-04-01', 1),
  ];
  const model = statementModel({ account: { cust_acc: '1', name: 'A <& B', salesman: null }, invoices }, NOW, 'u', {
    from: '2025-03-31',
    to: '2025-03-01',
  });
  expect(model.groups.map(({ salesmanNo, lines }) => [salesmanNo, lines.map(({ no }) => no)])).toEqual([
    ['', ['3']],
    ['2', ['9', '10']],
  ]);
  expect(model).toMatchObject({ salesmanFrom: '2', total: { remaining: 1500 } });
  expect(model.groups[1]).toMatchObject({
    salesman: 'علي',
    salesmanPhone: '07701234567',
    lines: [{ type: 'رصيد سابق', late: 10 }, { type: 'سند مبيعات' }],
  });
  expect(statementPdfHtml(model)).toContain('A &lt;&amp; B');
  // made from a copy, it says of which day the balances are
  const asOf = (day: string) =>
    statementModel({ account: { cust_acc: '1', name: '', salesman: null }, invoices }, NOW, 'u', null, day);
  expect(statementPdfHtml(asOf('2025-04-08'))).toMatch(/الأرصدة كما في.*08\/04\/2025/s);
  expect(statementPdfHtml(asOf('2025-04-11'))).not.toContain('الأرصدة كما في');
});

test("a receipt's discount counts once, on its first line", () => {
  const line = (no: number) => ({
    at: '2025-03-31T22:30:00Z',
    no,
    pay_no: 'P<1',
    discount_iqd: 50,
    amount_iqd: '100',
    salesman_no: 12,
    cust_acc: 1,
  });
  const data = parsePaid({ from: '2025-04-01', to: '2025-04-01', salesman_no: 12, lines: [line(10), line(9)] });
  const model = data && paidModel(data, NOW, 'u');
  expect(model).toMatchObject({ total: 200, discount: 50, clients: 1, collectors: '12' });
  expect(model?.groups[0]?.clients[0]?.rows).toMatchObject([
    { no: '9', discount: 50, day: '01/04/2025' },
    { no: '10', discount: 0 },
  ]);
  expect(model && paidPdfHtml(model)).toContain('P&lt;1');
});

test('the workbook of returns has the server’s totals, and a row for a return without goods', () => {
  const labels = { item: '', pieces: '', value: '', last: '', date: '', ref: '', status: '', total: 'All' };
  const goods = { item_no: 'i', item: null, pieces: 1, value_iqd: 2, last_date: null };
  const whole = {
    id: null,
    source: 'erp',
    ref: 'r',
    date: '2025-01-02',
    value_iqd: 5,
    pieces: 3,
    status: '?',
    lines: [],
  };
  const sums = { total_iqd: 900, total_pieces: 80, expected_credit_iqd: 0 };
  const history = { ...sums, customer: null, accounts: [], by_item: [goods], returns: [whole] };
  const { byItem, all } = returnsHistorySheets(history, { ...labels, statuses: {} });
  expect(byItem.rows.map(Object.values)).toEqual([
    ['i', 1, 2, ''],
    ['All', 80, 900, ''],
  ]);
  expect(all.rows).toEqual([{ date: '02/01/2025', ref: 'r', status: '', item: '', pieces: 3, value: 5 }]);
});
