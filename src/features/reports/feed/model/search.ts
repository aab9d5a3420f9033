import { toLatinDigits } from '@/core/format/bidi';

interface Payer {
  readonly payerId: string;
  readonly customerName: string | null;
}

/** The payer's number follows four characters that all of them begin with. */
const PREFIX = 'tv55';
const DIGITS = /^\d+$/;

export function matchesCustomer({ payerId, customerName }: Payer, query: string): boolean {
  const typed = toLatinDigits(query).trim().toLowerCase();
  const id = typed.replace(/p$/, ''); // accounts are often written with a "p" behind them
  const number = payerId.slice(PREFIX.length);
  return (
    payerId.toLowerCase().includes(id) ||
    (PREFIX + number).includes(id) ||
    (DIGITS.test(id) && Number(number) === Number(id)) ||
    (customerName ?? '').toLowerCase().includes(typed)
  );
}

/** Everybody keeps the rank that they have without the search. */
export const rankedSearch = <Row extends Payer>(rows: readonly Row[], query: string): (Row & { rank: number })[] =>
  rows.map((row, at) => Object.assign({}, row, { rank: at + 1 })).filter((row) => matchesCustomer(row, query));
