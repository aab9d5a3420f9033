import { z } from 'zod';

import { filled, money } from '@/core/feature/members';
import type { ReadState } from '@/core/feature/usePathRead';
import type { Money } from '@/core/format/money';
import { isClosedPeriod } from '@/core/format/periods';

import { salesPaths } from '../../apiPaths';
import { useSalesData } from '../../useSalesRead';

const ERP = z.object({ totals: filled({ sales: money }) }).transform(({ totals }) => ({ net: totals.sales }));
const CHANNEL = z.object({ vendaro: filled({ net: money }) }).transform(({ vendaro }) => vendaro);
const SOURCES = {
  alpha: { schema: ERP, pathOf: (period: string) => salesPaths.erp({ period }) },
  vendaro: { schema: CHANNEL, pathOf: (period: string) => salesPaths.summary({ period, status: 'sale' }) },
} as const;
// never dimmed: an answer held over from another month would be compared with this one
const OWN_PATH_ONLY = { dim: false } as const;

export type Pair = Readonly<Record<'now' | 'before', Money | null>>;

/** What the phone has of a month from before its end is not the month. */
const wholeOf = <Data>(read: ReadState<Data>, month: string): ReadState<Data> =>
  read.receivedAt && !isClosedPeriod(month, read.receivedAt)
    ? { ...read, status: read.refreshing ? 'loading' : 'offline_empty', data: null }
    : read;

/** A source's net sales of two months; null when it is off, and then nothing is read. */
export function useMonthPair(source: keyof typeof SOURCES, isOn: boolean, period: string, base: string) {
  const { schema, pathOf } = SOURCES[source];
  const now = wholeOf(useSalesData(isOn ? pathOf(period) : null, schema, OWN_PATH_ONLY), period);
  const before = wholeOf(useSalesData(isOn ? pathOf(base) : null, schema, OWN_PATH_ONLY), base);
  const reads: readonly ReadState[] = isOn ? [now, before] : [];
  const pair: Pair | null = isOn ? { now: now.data?.net ?? null, before: before.data?.net ?? null } : null;
  return { reads, pair };
}
