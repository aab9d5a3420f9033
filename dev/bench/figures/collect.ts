/*
 * Times two jobs at a small and a large size each: turning raw pixels into a printer job, and
 * filtering and sorting accounts. Both go through timesOf, whose medians come back in input order,
 * so pair can match them to labels by position.
 */
import { filterAccounts, sortAccounts } from '@/features/collect/data/accountList';
import { toBitmap } from '@/features/collect/printer/monoBitmap';
import { receiptJob } from '@/features/collect/printer/receiptJob';

import { type Figure, median, pair, timeOf } from '../measure';

const DOTS = 576;

function timesOf<Input>(inputs: readonly Input[], work: (input: Input) => unknown): number[] {
  // Sizes alternate within each round, and slice(5) drops the first five of 30 rounds as warm-up.
  const sizes = inputs.map((input) => ({ input, times: [] as number[] }));
  for (let round = 0; round < 30; round++) for (const { input, times } of sizes) times.push(timeOf(() => work(input)));
  return sizes.map(({ times }) => median(times.slice(5)));
}

/**
 * One pixel in seven (28 bytes) gets R, G and B of 0 with alpha 255.
 */
const ticketOf = (rows: number) => ({
  rows,
  rgba: Uint8Array.from({ length: DOTS * rows * 4 }, (_, at) => (at % 28 < 3 ? 0 : 255)),
});
const accountsOf = (count: number) =>
  Array.from({ length: count }, (_, n) => ({
    cust_acc: String(n),
    name: `صيدلية ${n}`,
    open_iqd: n,
    oldest_days: n % 200,
    min_days_left: (n * 7919) % 90,
    near_end: 0,
    overdue: 0,
  }));

export function figures(): Figure[] {
  const jobs = timesOf([600, 2400].map(ticketOf), ({ rgba, rows }) =>
    receiptJob(toBitmap(rgba, DOTS, rows), { paper: 80, mode: 'column' }),
  );
  const lists = timesOf([40, 2000].map(accountsOf), (rows) => sortAccounts(filterAccounts(rows, 'all', ''), 'due'));
  return [
    ...pair('ms', ['pixels to job, 600 rows', 'pixels to job, 2,400 rows'], jobs),
    ...pair('ms', ['order 40 accounts', 'order 2,000 accounts'], lists),
  ];
}
