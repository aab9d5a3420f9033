/*
 * Turns a list of customer debts into the columns, rows and file name of a spreadsheet. It only
 * shapes data: labels and day are passed in, and nothing is written or shared here.
 */
import type { XlsxColumn, XlsxRow } from '@/ui/paper/xlsx';

/** One sheet for `generateAndShareXlsx`, and the name of its file. */
export interface SheetData {
  readonly columns: readonly XlsxColumn[];
  readonly rows: readonly XlsxRow[];
  readonly fileName: string;
}

/**
 * Cells stay numbers and only their display is grouped, so 1250000 shows as 1,250,000.
 */
const AMOUNT = '#,##0';

/** Of a field that is missing or no number, nothing counts. */
function sum<Field extends string>(
  list: readonly { readonly [name in Field]?: number | null }[],
  field: Field,
): number {
  // Undefined becomes NaN and falls back to 0, and null becomes 0 by itself: 3, null and undefined
  // add up to 3.
  return list.reduce((total, entry) => total + (Number(entry[field]) || 0), 0);
}

export interface Debts {
  readonly accounts: readonly {
    readonly cust_acc: string;
    readonly name: string;
    readonly province?: string | null;
    readonly salesman?: string | null;
    readonly open_iqd: number;
    readonly count: number;
    readonly oldest_days: number;
  }[];
  /**
   * Covers all debts, so it can be more than the listed accounts add up to.
   */
  readonly total_iqd: number;
}

type DebtsWord = 'title' | 'customer' | 'province' | 'salesman' | 'amount' | 'count' | 'oldest' | 'total';

/**
 * Adds one row per account and a closing total row. Its open amount is the given total, but its
 * count covers just the listed accounts, so the two can differ in scope when the list is cut.
 */
export function debtsSheet(
  { accounts, total_iqd }: Debts,
  labels: Readonly<Record<DebtsWord, string>>,
  day: string,
): SheetData {
  // Row keys must match the column keys. Missing provinces and salesmen become empty text.
  return {
    columns: [
      { key: 'acc', header: labels.title, width: 16 },
      { key: 'name', header: labels.customer, width: 30 },
      { key: 'province', header: labels.province, width: 14 },
      { key: 'salesman', header: labels.salesman, width: 18 },
      { key: 'open', header: labels.amount, width: 16, numFmt: AMOUNT },
      { key: 'count', header: labels.count, width: 10 },
      { key: 'oldest', header: labels.oldest, width: 12 },
    ],
    rows: [
      ...accounts.map((account) => ({
        acc: account.cust_acc,
        name: account.name,
        province: account.province ?? '',
        salesman: account.salesman ?? '',
        open: account.open_iqd,
        count: account.count,
        oldest: account.oldest_days,
      })),
      {
        acc: '',
        name: labels.total,
        province: '',
        salesman: '',
        open: total_iqd, // the server's: the list may be cut
        count: sum(accounts, 'count'),
        oldest: '',
      },
    ],
    fileName: `debts-${day}`,
  };
}
