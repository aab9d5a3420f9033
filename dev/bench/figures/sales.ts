/*
 * Compares cleaning an answer for a viewer without money with parsing the text it came as, once
 * for rows that carry amounts and once for rows that have none.
 */
import { cleanSalesBody } from '@/features/sales/rights/cleanBody';

import { type Figure, median, pair, timeOf } from '../measure';

/** Some 600 kB of the ERP's rows. */
function answerOf(withMoney: boolean): string {
  const row = (n: number) => ({
    cust_acc: String(42_000 + n),
    name: { ar: `صيدلية ${n}`, en: `Pharmacy ${n}` },
    last_invoice_date: '2026-12-01',
    achieved_pieces: n,
    target_pieces: n + 50,
    pieces_achievement_pct: 91.5,
    ...(withMoney && { sales: { amount: 9000 * n, currency: 'IQD' }, share_pct: 0.4 }),
  });
  // Rows without amounts are shorter, so it takes more of them to make a text of about the same
  // size.
  return JSON.stringify({ rows: Array.from({ length: withMoney ? 2400 : 3200 }, (_, n) => row(n)) });
}

/** What a viewer without money waits for between an answer and its first frame. */
export async function figures(): Promise<Figure[]> {
  return [true, false].flatMap((withMoney) => {
    const text = answerOf(withMoney);
    // Parsed once, outside the clock; the same body is cleaned in all 60 rounds.
    const body: unknown = JSON.parse(text);
    const rounds = Array.from({ length: 60 }, () => [
      timeOf(() => JSON.parse(text)),
      timeOf(() => cleanSalesBody(body, '/sales/erp/customers', false, true)),
    ]).slice(20);
    // Each round is [parse, clean]: `at` 0 gathers the parses and 1 the cleanings.
    const medians = [0, 1].map((at) => median(rounds.map((round) => round[at] ?? 0)));
    return pair(
      'ms',
      [`parse 600 kB ${withMoney ? 'with amounts' : 'in pieces'}`, 'clean it for a viewer without money'],
      medians,
    );
  });
}
