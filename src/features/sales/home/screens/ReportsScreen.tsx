/*
 * Compares a chosen month with a base month for two channels. The month and the mode give the base
 * period, each channel is read as a pair of months, and `reportsVM` turns the pairs into cards.
 * The reads of both pairs also stand in one flat list, which serves the page's state, the shared
 * refresh and the retry rows.
 */
import { useState } from 'react';

import { previousPeriod } from '@/core/format/periods';
import type { ReadItem } from '@/ui/read/cells/readItem';
import type { ReadFace } from '@/ui/read/ReadBody';
import { UnitsValue } from '@/ui/read/UnitsValue';

import { hasFailed } from '../../bi/biRows';
import { SalesPage } from '../../SalesPage';
import { useSalesBase } from '../../useSalesBase';
import { useMonthPair } from '../data/useMonthPair';
import { basePeriod, type CompareMode, reportMonths, reportsVM } from '../model/reportsVM';
import { MonthChips } from '../parts/MonthChips';

/**
 * The page's state when the list of reads is empty: ready, and with nothing to refresh.
 */
const NOTHING_READ: ReadFace = {
  status: 'ready',
  body: null,
  receivedAt: null,
  stale: false,
  dimmed: false,
  refreshing: false,
  online: true,
  refresh: () => undefined,
};

/** A closed month against the one before it, or against the same month of last year. */
export function ReportsScreen() {
  const base = useSalesBase();
  const { ctx, served, viewer, current } = base;
  const [period, setPeriod] = useState(previousPeriod(current));
  const [mode, setMode] = useState<CompareMode>('mom');
  // For the running month both flags below are false, whatever is served.
  const isPast = period !== current;
  const before = basePeriod(period, mode);
  const alpha = useMonthPair('alpha', isPast && served['sales.alpha'], period, before);
  const vendaro = useMonthPair('vendaro', isPast && served['sales.vendaro'], period, before);
  const reads = [...alpha.reads, ...vendaro.reads];
  // Runs over the reads of both channels. As the page's `action` it ignores the id it gets.
  const refresh = () => reads.forEach((each) => each.refresh());
  const cards = reportsVM(ctx, {
    period,
    mode,
    alpha: viewer.money ? alpha.pair : null,
    vendaro: viewer.money ? vendaro.pair : null,
  });
  // One failed read is enough for these rows; the cards stay above them.
  const retry: ReadItem[] = reads.some(hasFailed)
    ? [
        { type: 'meta', key: 'failed', text: ctx.t('sales.compare_incomplete') },
        { type: 'ghost', key: 'retry', id: 'retry', icon: 'refresh', label: ctx.t('sales.bi_retry') },
      ]
    : [];
  // The first read lends the page its state. `refresh` is spread last, so it replaces that read's
  // own, which would leave the others as they are.
  return (
    <SalesPage
      base={base}
      title={ctx.t('sales.reports')}
      read={{ ...(reads[0] ?? NOTHING_READ), refresh }}
      items={[...cards, ...retry]}
      notFound="card"
      action={refresh}
    >
      <UnitsValue
        mode={mode === 'mom' ? 'units' : 'value'}
        units={ctx.t('sales.vs_last_month')}
        value={ctx.t('sales.vs_last_year')}
        onChange={(side) => setMode(side === 'units' ? 'mom' : 'yoy')}
      />
      <MonthChips ctx={ctx} months={reportMonths(current)} period={period} onPick={setPeriod} />
    </SalesPage>
  );
}
