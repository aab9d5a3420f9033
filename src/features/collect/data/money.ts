import { toLatinDigits } from '@/core/format/bidi';
import { sumOf } from '@/core/format/sumOf';

import type { Invoice } from './accountReads';

type Owed = Pick<Invoice, 'key' | 'no' | 'date' | 'remaining_iqd'> & { readonly claim_iqd?: number };

export interface InvoicePick {
  readonly mode: 'full' | 'part';
  readonly amount: number;
}
export interface PickedLine extends Pick<Owed, 'key' | 'no' | 'date'> {
  readonly full: boolean;
  readonly amount: number;
  readonly of: number;
}
export interface MoneyRecord {
  readonly total: number;
  readonly discount: number;
  readonly received: number;
}

export const heldTo = (most: number, value: number): number => Math.max(0, Math.min(most, Math.round(value)));

export const compareText = (a: string, b: string): number => Number(a > b) - Number(a < b);
export const byDateAndNo = (a: Pick<Owed, 'date' | 'no'>, b: Pick<Owed, 'date' | 'no'>): number =>
  compareText(a.date, b.date) || (Number(a.no) || 0) - (Number(b.no) || 0);

/** Cash that was claimed is not taken a second time. */
export const collectable = ({ remaining_iqd, claim_iqd = 0 }: Owed): number =>
  Math.max(0, Math.round(remaining_iqd - claim_iqd));

export const visitInvoices = <One extends Owed>(invoices: readonly One[]): One[] =>
  invoices.filter((invoice) => collectable(invoice) > 0).toSorted(byDateAndNo);

export function pickAmount(invoice: Owed, pick: InvoicePick | undefined): number {
  if (!pick) return 0;
  return pick.mode === 'full' ? collectable(invoice) : heldTo(collectable(invoice), pick.amount);
}

export const pickedLines = (invoices: readonly Owed[], picks: ReadonlyMap<string, InvoicePick>): PickedLine[] =>
  visitInvoices(invoices).flatMap((invoice) => {
    const { key, no, date } = invoice;
    const [amount, of] = [pickAmount(invoice, picks.get(key)), collectable(invoice)];
    return amount > 0 ? [{ key, no, date, full: amount >= of, amount, of }] : [];
  });

export const pickedTotal = (lines: readonly PickedLine[]): number => sumOf(lines, ({ amount }) => amount);

export const setPart = (invoice: Owed, typed: number): InvoicePick => ({
  mode: typed >= collectable(invoice) ? 'full' : 'part',
  amount: heldTo(collectable(invoice), typed),
});

export const fromDiscount = (total: number, discount: number): MoneyRecord => ({
  total,
  discount: Math.round(discount),
  received: total - Math.round(discount),
});

/** Every shortfall counts as discount. */
export const fromReceived = (total: number, received: number): MoneyRecord =>
  fromDiscount(total, total - Math.round(received));

export const moneyOk = ({ total, discount, received }: MoneyRecord): boolean =>
  discount >= 0 && received > 0 && received === total - discount;

/** A typed percentage of an amount; 0 unless it lies between 0 and 100. In whole numbers, since a fraction misses the halves. */
export function pctAmount(total: number, text: string): number {
  const plain = toLatinDigits(text)
    .replace(/[,٫]/, '.')
    .replace(/[^\d.]/g, '');
  if (!(Number(plain) > 0 && Number(plain) < 100)) return 0;
  const [whole = '', decimals = ''] = plain.split('.');
  const hundred = BigInt(`100${'0'.repeat(decimals.length)}`);
  return Number((BigInt(Math.round(total)) * BigInt(whole + decimals) * 2n + hundred) / (hundred * 2n));
}

type Aged = Pick<Invoice, 'bucket' | 'remaining_iqd'>;

/** What is owed, by its four ages. */
export const bucketSums = (invoices: readonly Aged[]): number[] =>
  [1, 2, 3, 4].map((age) =>
    sumOf(invoices, ({ bucket, remaining_iqd }) => (bucket === age ? Math.max(0, remaining_iqd) : 0)),
  );

export function bucketShares(invoices: readonly Aged[]): number[] {
  const sums = bucketSums(invoices);
  const total = sumOf(sums, (sum) => sum);
  return sums.map((sum) => (total > 0 ? sum / total : 0));
}
