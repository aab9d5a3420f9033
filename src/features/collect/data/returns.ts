import { sumOf } from '@/core/format/sumOf';

import { heldTo } from './money';
import type { ReturnLine } from './requestReads';

type Sold = Pick<ReturnLine, 'item_no' | 'batch' | 'qty' | 'bonus' | 'value_iqd' | 'available'>;

export const piecesSold = ({ qty, bonus }: Sold): number => Math.round(qty + bonus);

/** Free pieces lower the value of each. */
export const pieceValue = (line: Sold): number => (piecesSold(line) > 0 ? line.value_iqd / piecesSold(line) : 0);

/** Multiplied before it is divided, or an exact half would round down. */
export const returnValue = (line: Sold, pieces: number): number =>
  piecesSold(line) > 0 ? Math.round((pieces * line.value_iqd) / piecesSold(line)) : 0;

export const lineId = ({ item_no, batch }: Pick<Sold, 'item_no' | 'batch'>): string => `${item_no}|${batch ?? ''}`;

export function returnTotals(lines: readonly Sold[], picks: ReadonlyMap<string, number>) {
  const taken = lines
    .map((line) => ({ line, n: heldTo(line.available, picks.get(lineId(line)) ?? 0) }))
    .filter(({ n }) => n > 0);
  return {
    pieces: sumOf(taken, ({ n }) => n),
    value: sumOf(taken, ({ line, n }) => returnValue(line, n)),
    lines: taken.length,
  };
}

export const wholePieces = (lines: readonly Sold[]): Map<string, number> =>
  new Map(lines.filter(({ available }) => available > 0).map((line) => [lineId(line), line.available]));

/** Goods of an invoice older than four months come back only with the owner's word. */
export function needsOwner(day: string, today: string): boolean {
  const [year = 0, month = 1, date = 1] = today.split('-').map(Number);
  return day < new Date(Date.UTC(year, month - 1 - 4, date)).toISOString().slice(0, 10);
}

export const RETURN_TONE = { pending_cm: 'amber', pending_owner: 'amber', approved: 'green', rejected: 'red' } as const;
export const HIST_TONE = { entered: 'quiet', expected: 'green', waiting: 'amber' } as const;
