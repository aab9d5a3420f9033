/*
 * Shows the signed-in user's own sales, first as a summary with a button to the detail page, then
 * as that page with larger figures and a ranked product list. Both use the same read and the same
 * head rows, so their figures agree. The head takes the current month out of the months received
 * and draws all of them as a trend.
 */
import { z } from 'zod';

import { parseWith } from '@/core/feature/schema';
import { num } from '@/core/format/figures';
import { currentPeriod } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { useMyAlphaSales } from '@/features/field/useMyAlphaSales';
import { GhostButton } from '@/ui/button/GhostButton';
import { SparkTrend } from '@/ui/chart/SparkTrend';
import { formatInt, formatIqd, formatPeriodShort } from '@/ui/looks/glass/figures';
import { GlassCard } from '@/ui/looks/glass/GlassCard';

import { type BiRow, cardRow } from '../../bi/biRows';
import { ALPHA_DETAIL_PATH } from '../../links';
import { useSalesBase } from '../../useSalesBase';
import { AlphaSalesSchema } from '../data/legacySchemas';
import { Eyebrow, LegacyPage, Line, listRows, pickText, Stats, Words } from '../parts/legacyLook';

type AlphaSales = z.output<typeof AlphaSalesSchema>;

function useOwnSales() {
  const read = useMyAlphaSales();
  // Checks the data against the schema on each render. A null result is turned into undefined
  // because LegacyPage waits only on undefined; null would reach the row builders and fail when
  // they take it apart.
  return { ...read, data: parseWith(AlphaSalesSchema, read.data) ?? undefined };
}

/**
 * Zero is a real amount and is formatted; only a missing value becomes a dash. The currency is
 * left off because callers write it themselves.
 */
const amountOf = (value: number | null | undefined) =>
  typeof value === 'number' ? formatIqd(value, { withSuffix: false }) : '—';

function headRows(ctx: ViewContext, { months }: AlphaSales, big: boolean): BiRow[] {
  const current = currentPeriod(ctx.now);
  // When the current month is not in the list, month is undefined and the amount shows a dash.
  const month = months.find(({ period }) => period === current);
  const stats = [
    { label: ctx.t('sales.this_month'), value: amountOf(month?.value), sub: 'IQD' },
    { label: ctx.t('sales.pieces_sold'), value: num(ctx, month?.units) ?? '—', sub: ctx.t('sales.pcs') },
  ];
  // Falls back from value to units to 0, each only when the one before is null or undefined: a
  // value of 0 stays 0, while a null value with 40 units plots 40.
  const trend = months.map(({ period, value, units }) => ({
    m: formatPeriodShort(period, ctx.lang),
    v: value ?? units ?? 0,
    now: period === current,
  }));
  return [
    cardRow('stats', () => <Stats big={big} stats={stats} />),
    cardRow('trend', () => (
      <GlassCard style={{ gap: 10, padding: 14 }}>
        <Eyebrow>{ctx.t('sales.bi_last_6_months')}</Eyebrow>
        <SparkTrend months={trend} />
      </GlassCard>
    )),
  ];
}

export function MySalesScreen() {
  const { ctx, nav } = useSalesBase();
  // Made outside the row builder because it does not depend on the sales data.
  const more = cardRow('more', () => (
    <GhostButton label={ctx.t('sales.drill_down')} onPress={() => nav.open(ALPHA_DETAIL_PATH)} />
  ));
  return (
    <LegacyPage
      title={ctx.t('sales.my_sales')}
      read={useOwnSales()}
      rows={(sales) => [...headRows(ctx, sales, false), more]}
    />
  );
}

export function AlphaDetailScreen() {
  const { ctx } = useSalesBase();
  // Ranks are simply positions in top_products, counted from 1, with the first in a stronger
  // colour. The order is taken as received.
  const rowsOf = (sales: AlphaSales) => [
    ...headRows(ctx, sales, true),
    ...listRows(ctx.t('sales.top_products'), sales.top_products, ({ name, units, value }, at) => (
      <Line
        start={<Words bold text={String(at + 1)} ink={at === 0 ? 'danger' : 'muted'} />}
        title={name}
        sub={`${formatInt(units)} ${pickText(ctx)('units', 'وحدة')}`}
        end={<Words bold ink="plain" text={value === null ? '—' : `${amountOf(value)} IQD`} />}
      />
    )),
  ];
  return <LegacyPage title={ctx.t('services.alpha')} read={useOwnSales()} rows={rowsOf} />;
}
