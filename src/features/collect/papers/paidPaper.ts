/*
 * Turns the payments of a period into a model grouped by collector and then by customer, and draws
 * that model as a ledger PDF. rowsOf prepares the lines, paidModel groups and sums them, and
 * paidPdfHtml walks the groups in the model's order. Formatting of amounts waits until the
 * drawing, so the model keeps them as numbers.
 */
import { compareNames } from '@/core/format/compareNames';
import { baghdadDay, dmy } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { sumOf } from '@/core/format/sumOf';
import { sharePaperPdf } from '@/ui/paper/paperOutput';

import { compareText } from '../data/money';
import type { Days } from '../data/ranges';
import type { PaidData } from '../data/teamReads';
import {
  bandRow,
  cellsRow,
  type Fact,
  groupsOf,
  ledgerHead,
  ledgerPage,
  money2,
  splitSalesman,
  voucherType,
} from './ledgerPage';

const PAID_HEADERS = [
  'تاريخ التسديد',
  'نوع السند',
  'رقم السند',
  'تاريخ السند',
  'قيمة السند',
  'المبلغ المسدد',
  'المتبقي',
  'رقم الوصل',
  'الخصم',
  'ملاحظات',
];
/**
 * Percentages in the order of PAID_HEADERS, adding up to 100.
 */
const WIDTHS = [9, 9, 8, 9, 11, 12, 10, 11, 8, 13];
const PAGE = { width: 595, height: 842, margins: { vertical: 28, horizontal: 22 } };

function rowsOf({ lines }: PaidData) {
  const seen = new Set(['']);
  // Sorts a copy by time and then by voucher number, where a number that does not parse counts as
  // 0. The order also decides which line of a receipt carries the discount.
  return lines
    .toSorted((a, b) => compareText(a.at, b.at) || (Number(a.no) || 0) - (Number(b.no) || 0))
    .map((line) => {
      // every line of a receipt names its whole discount
      const discount = seen.has(line.pay_no) ? 0 : line.discount_iqd;
      // Two lines of one receipt with a discount of 500 get 500 and 0, so a sum over them counts
      // it once.
      seen.add(line.pay_no);
      return {
        line,
        day: dmy(baghdadDay(line.at)),
        type: voucherType(line.type),
        year: line.year,
        no: line.no,
        invDate: dmy(line.inv_date),
        invAmount: line.inv_amount_iqd,
        amount: line.amount_iqd,
        remaining: line.remaining_iqd,
        payNo: line.pay_no,
        discount,
        note: joined(line.note, line.source === 'full' ? 'فاتورة مسددة بالكامل' : null) ?? '',
      };
    });
}
export type PaidRow = ReturnType<typeof rowsOf>[number];

/**
 * Serves customers, collectors and the whole paper alike. A receipt spread over several customers
 * has its discount in the sum of its earliest line only.
 */
const sumsOf = (rows: readonly PaidRow[]) => ({
  total: sumOf(rows, ({ amount }) => amount),
  discount: sumOf(rows, ({ discount }) => discount),
  count: rows.length,
});

/** What was collected in a period, by collector and customer. `now` is Baghdad's wall time. */
export function paidModel(data: PaidData, now: string, user: string) {
  const names = new Map(data.people.map(({ salesman_no, name }) => [salesman_no, splitSalesman(name).name]));
  // The rows are made once for all the data, before grouping; making them for each group would
  // count a shared receipt's discount again.
  const [all, inArabic] = [rowsOf(data), compareNames('ar')];
  const groups = groupsOf(all, ({ line }) => line.salesman_no)
    .toSorted(([a], [b]) => a - b)
    .map(([no, own]) => {
      // The customer with the largest total comes first, and equal totals go by Arabic name order.
      const clients = groupsOf(own, ({ line }) => line.cust_acc)
        .map(([acc, rows]) => Object.assign({ acc, name: rows[0]?.line.name.trim() ?? '', rows }, sumsOf(rows)))
        .toSorted((a, b) => b.total - a.total || inArabic(a.name, b.name));
      return Object.assign({ salesmanNo: String(no), salesman: names.get(no) ?? '', clients }, sumsOf(own));
    });
  // Null stands for all collectors, and then everyone in `people` is named, even those who have no
  // payment in the period.
  const numbers = data.salesman_no === null ? [...names.keys()] : [data.salesman_no];
  // `clients` adds up the customers of each group, so a customer who paid two collectors counts
  // twice.
  return {
    ...ledgerHead('كشف سندات القبض', now, user),
    from: dmy(data.from),
    to: dmy(data.to),
    collectors: numbers.map((no) => names.get(no) ?? String(no)).join('، '),
    groups,
    ...sumsOf(all),
    clients: sumOf(groups, ({ clients }) => clients.length),
  };
}
export type PaidModel = ReturnType<typeof paidModel>;
export type PaidGroup = PaidModel['groups'][number];
export type PaidClient = PaidGroup['clients'][number];

/**
 * A zero leaves its cell blank instead of printing 0.00.
 */
const orBlank = (amount: number) => (amount ? money2(amount) : '');
/**
 * The label takes the first five columns and the five cells the other five: the total falls under
 * the sixth head and the discount under the ninth.
 */
const sumRow = (look: 'group' | 'sum', label: string, { total, discount }: { total: number; discount: number }) =>
  bandRow(look, label, 5, [orBlank(total), '', '', orBlank(discount), '']);
/**
 * The cells must keep the order of PAID_HEADERS.
 */
const paperRow = (row: PaidRow) =>
  cellsRow([
    row.day,
    row.type,
    row.no,
    row.invDate,
    ...[row.invAmount, row.amount, row.remaining].map(orBlank),
    row.payNo,
    orBlank(row.discount),
    row.note,
  ]);

export function paidPdfHtml(model: PaidModel): string {
  // Each collector's band comes first, then for each customer a band with the sums and the
  // payments below it.
  const rows = model.groups.flatMap((group) => [
    sumRow('group', `المحصل: ${joined(group.salesmanNo, group.salesman)}`, group),
    ...group.clients.flatMap((client) =>
      [sumRow('sum', joined(client.acc, client.name) ?? '', client)].concat(client.rows.map(paperRow)),
    ),
  ]);
  const facts: Fact[] = [
    ['من تاريخ', model.from],
    ['إلى تاريخ', model.to],
    ['المحصل', model.collectors],
    ['عدد العملاء', String(model.clients)],
  ];
  // The model contains the fields of ledgerHead, so it serves as the page's head too.
  return ledgerPage(model, facts, PAID_HEADERS, WIDTHS, [...rows, sumRow('group', 'المجموع الكلي', model)]);
}

export const paidFileName = ({ from, to }: Days): string => `receipts-${from}-${to}`;
export const sharePaidPdf = (model: PaidModel, name: string) => sharePaperPdf(paidPdfHtml(model), `${name}.pdf`, PAGE);
