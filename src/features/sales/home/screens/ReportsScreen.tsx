import { useState } from 'react';
import { z } from 'zod';

import { previousPeriod } from '@/core/format/periods';
import type { ReadItem } from '@/ui/read/cells/readItem';
import type { ReadFace } from '@/ui/read/ReadBody';
import { UnitsValue } from '@/ui/read/UnitsValue';

import { salesPaths } from '../../apiPaths';
import { hasFailed } from '../../bi/biRows';
import { filled, money } from '../../members';
import { SalesPage } from '../../SalesPage';
import { useSalesBase } from '../../useSalesBase';
import { useSalesData } from '../../useSalesRead';
import { basePeriod, type CompareMode, reportMonths, reportsVM } from '../model/reportsVM';
import { MonthChips } from '../parts/MonthChips';

const ERP_NET = z.object({ totals: filled({ sales: money }) }).transform(({ totals }) => ({ net: totals.sales }));
const CHANNEL_NET = z.object({ vendaro: filled({ net: money }) }).transform(({ vendaro }) => vendaro);
// never dimmed: an answer held over from another month would be compared with this one
const OWN_PATH_ONLY = { dim: false } as const;

function usePair(
  schema: typeof ERP_NET | typeof CHANNEL_NET,
  pathOf: ((period: string) => string) | null,
  period: string,
  mode: CompareMode,
) {
  const now = useSalesData(pathOf?.(period) ?? null, schema, OWN_PATH_ONLY);
  const before = useSalesData(pathOf?.(basePeriod(period, mode)) ?? null, schema, OWN_PATH_ONLY);
  return {
    reads: pathOf ? [now, before] : [],
    pair: pathOf && { now: now.data?.net ?? null, before: before.data?.net ?? null },
  };
}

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
  const isPast = period !== current;
  const alpha = usePair(
    ERP_NET,
    isPast && served['sales.alpha'] ? (month) => salesPaths.erp({ period: month }) : null,
    period,
    mode,
  );
  const vendaro = usePair(
    CHANNEL_NET,
    isPast && served['sales.vendaro'] ? (month) => salesPaths.summary({ period: month, status: 'sale' }) : null,
    period,
    mode,
  );
  const reads = [...alpha.reads, ...vendaro.reads];
  const refresh = () => reads.forEach((each) => each.refresh());
  const cards = reportsVM(ctx, {
    period,
    mode,
    alpha: viewer.money ? alpha.pair : null,
    vendaro: viewer.money ? vendaro.pair : null,
  });
  const retry: ReadItem[] = reads.some(hasFailed)
    ? [
        { type: 'meta', key: 'failed', text: ctx.t('sales.compare_incomplete') },
        { type: 'ghost', key: 'retry', id: 'retry', icon: 'refresh', label: ctx.t('sales.bi_retry') },
      ]
    : [];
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
