/*
 * Compares a chosen month's company sales and field visits with an earlier month. The period
 * selector and the two-way switch set the period and its baseline; each pair of months is read
 * separately, and ComparisonCard works out the difference. Visits and the team link sit inside
 * CrmOnly, while the sales cards do not.
 */
import { useState } from 'react';

import { numberOf } from '@/core/feature/parse';
import { monthYear } from '@/core/format/figures';
import { previousPeriod, sameMonthLastYear } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { recordOf } from '@/core/sync/record';
import { useHrFieldMonitoring } from '@/features/field/useHrFieldMonitoring';
import { formatIqd } from '@/ui/looks/glass/figures';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { CrmOnly } from '@/ui/page/guard/CrmOnly';
import { items } from '@/ui/read/cells/items';
import { RowEnd } from '@/ui/read/cells/RowEnd';
import { type FigureMode, UnitsValue } from '@/ui/read/UnitsValue';

import { type BiRow, cardRow, errorRow } from '../../bi/biRows';
import { useSalesBase } from '../../useSalesBase';
import { useCompanySales } from '../data/legacyReads';
import { useReportingPeriod } from '../data/reportingPeriod';
import { ComparisonCard } from '../parts/ComparisonCard';
import { LegacyPage, Line, pickText } from '../parts/legacyLook';
import { ReportingPeriodSelector } from '../parts/ReportingPeriodSelector';

/**
 * Used both for the mark at the row's end and for the press, so the two cannot point to different
 * places.
 */
const TEAM = '/team';

/** The company's month beside the one before it, or beside the same month of last year. */
export function ReportsHub() {
  const { ctx, nav } = useSalesBase();
  const { period, setPeriod } = useReportingPeriod();
  // Borrows the two modes of UnitsValue for another purpose: 'units' stands for last month and
  // 'value' for the same month last year, as the labels given to the switch say.
  const [side, setSide] = useState<FigureMode>('units');
  // For 2026-03 the baseline is 2026-02 in the first mode and 2025-03 in the second.
  const baseline = side === 'units' ? previousPeriod(period) : sameMonthLastYear(period);
  const now = useCompanySales({ period });
  const before = useCompanySales({ period: baseline });
  const labels = { ctx, selectedLabel: monthYear(ctx, period) ?? '', baselineLabel: monthYear(ctx, baseline) ?? '' };
  // One flag covers both months and both sales cards, so neither shows a difference until the two
  // reads have settled.
  const loading = now.isLoading || before.isLoading;
  // Always an array, so LegacyPage never shows its own loading or error row here. Each card shows
  // its own loading mark instead, and a failure of either read adds an error row between the sales
  // cards and the visits, whose retry refetches both months.
  const rows = items<BiRow>(
    (['alpha', 'vendaro'] as const).map((source) =>
      cardRow(source, () => (
        <ComparisonCard
          {...labels}
          title={ctx.t(`sales.${source}_net_sales`)}
          current={now.data?.[source].value}
          baseline={before.data?.[source].value}
          loading={loading}
          fmt={formatIqd}
        />
      )),
    ),
    (now.isError || before.isError) &&
      errorRow(ctx, 'failed', () => [now, before].forEach((read) => void read.refetch())),
    cardRow('visits', () => (
      <CrmOnly>
        <CrmFieldVisitsComparison {...labels} period={period} baseline={baseline} />
      </CrmOnly>
    )),
    cardRow('team', () => (
      <CrmOnly>
        <GlassCard variant="soft">
          <Line
            start={<GlassIcon name="people-circle-outline" size={24} color={GX.red} />}
            title={ctx.t('reports.team')}
            sub={ctx.t('reports.teamSub')}
            end={<RowEnd target={TEAM} />}
            onPress={() => nav.open(TEAM)}
          />
        </GlassCard>
      </CrmOnly>
    )),
  );
  // The read is spread only to supply status and refetch; its data is replaced by the finished
  // rows.
  return (
    <LegacyPage title={ctx.t('sales.reports')} read={{ ...now, data: rows }} rows={(ready) => ready}>
      <ReportingPeriodSelector ctx={ctx} value={period} onChange={setPeriod} />
      <UnitsValue
        mode={side}
        units={ctx.t('sales.vs_last_month')}
        value={ctx.t('sales.vs_last_year')}
        onChange={setSide}
      />
    </LegacyPage>
  );
}

/**
 * Walks an untyped answer down to summary.total_visits, passing each level through recordOf before
 * reading a field from it.
 */
const visitsOf = (monitoring: unknown) => numberOf(recordOf(recordOf(monitoring)['summary'])['total_visits']);

/**
 * A component of its own so that its two reads start only where CrmOnly renders its children;
 * called in ReportsHub, the hooks would run for everyone. The rest of the props, ctx and both
 * labels, go to the card unchanged.
 */
function CrmFieldVisitsComparison({
  period,
  baseline,
  ...card
}: { ctx: ViewContext } & Record<'period' | 'baseline' | 'selectedLabel' | 'baselineLabel', string>) {
  // The same hook serves both months, with the period as its only difference. Visits are counts,
  // so they are rounded and written without a currency.
  const now = useHrFieldMonitoring(period);
  const before = useHrFieldMonitoring(baseline);
  return (
    <ComparisonCard
      {...card}
      title={pickText(card.ctx)('Field visits · Repzo', 'زيارات الميدان · ريبزو')}
      current={visitsOf(now.data)}
      baseline={visitsOf(before.data)}
      loading={now.isLoading || before.isLoading}
      fmt={(count) => String(Math.round(count))}
    />
  );
}
