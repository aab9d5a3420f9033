/*
 * Shows advisor data on two pages: one switches between monthly sales and stock for a chosen
 * brand, the other lists the history of a single product. Each turns its read into list rows and
 * leaves loading, errors and retry to LegacyPage. Brand, tab and unfolded items are local state of
 * the first page; the product comes from the route.
 */
import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { z } from 'zod';

import { isolateNumber } from '@/core/format/bidi';
import { baghdadDay } from '@/core/format/days';
import { pick } from '@/core/format/names';
import { textOf } from '@/core/sync/record';
import { SegmentTrack } from '@/ui/form/Segmented';
import { formatInt, formatIqd, formatPeriodShort } from '@/ui/looks/glass/figures';
import { Chips } from '@/ui/read/Chips';

import { cardRow } from '../../bi/biRows';
import { useOpenSet } from '../../kit/useOpenSet';
import { baghdadMonth } from '../../period';
import { useSalesBase } from '../../useSalesBase';
import { useAdvisor } from '../data/legacyReads';
import { AdvisorStockSchema, HistorySchema, MonthlySchema } from '../data/legacySchemas';
import { historyChange, signedPct } from '../model/computeDelta';
import { MonthlyChart, MonthlyRow, StockItemRow } from '../parts/erpRows';
import { LegacyPage, Line, listRows, Words } from '../parts/legacyLook';

export function LegacyErpScreen() {
  const { ctx, brands, now } = useSalesBase();
  // Stays null until a chip is pressed, so the first brand applies by default even when the brand
  // list arrives after the first render.
  const [chosen, setBrand] = useState<string | null>(null);
  const [tab, setTab] = useState<'monthly' | 'stock'>('monthly');
  // Holds item numbers. Keeping them in the screen lets an item stay open when its row leaves the
  // list and is mounted again.
  const [opened, toggle] = useOpenSet();
  const [brand, { year }] = [chosen ?? brands[0]?.id, baghdadMonth(now)];
  // Both reads are called on every render because hooks must keep their order; the tab out of view
  // passes an undefined brand_code instead of the chosen one.
  const monthly = useAdvisor(
    { tab: 'monthly', brand_code: tab === 'monthly' ? brand : undefined, year },
    MonthlySchema,
  );
  const stock = useAdvisor({ tab: 'stock', brand_code: tab === 'stock' ? brand : undefined, year }, AdvisorStockSchema);
  // Stays undefined until the visible tab has data, which is what makes LegacyPage show its
  // waiting row. With data but no months, the chart card remains while the list below it
  // disappears.
  const rows =
    tab === 'monthly'
      ? monthly.data && [
          cardRow('chart', () => <MonthlyChart months={monthly.data?.rows ?? []} />),
          ...listRows('Sales against target', monthly.data.rows, (month) => <MonthlyRow {...month} />),
        ]
      : stock.data &&
        listRows('Stock', stock.data.rows, (item) => (
          <StockItemRow
            item={item}
            today={baghdadDay(now)}
            open={opened.has(item.item_no)}
            onToggle={() => toggle(item.item_no)}
          />
        ));
  // Status and refetch come from the visible tab, so a retry concerns that tab alone. The rows are
  // already built, hence the function that returns them unchanged.
  return (
    <LegacyPage
      title={ctx.t('services.alpha')}
      read={{ ...(tab === 'monthly' ? monthly : stock), data: rows }}
      rows={(ready) => ready}
    >
      <Chips
        chips={brands.map(({ id, name }) => ({ key: id, label: pick(name, ctx.lang), selected: id === brand }))}
        onSelect={setBrand}
      />
      <SegmentTrack
        segments={(['monthly', 'stock'] as const).map((value) => ({
          value,
          label: ctx.t(`sales.${value}`),
          selected: value === tab,
        }))}
        onSelect={setTab}
      />
    </LegacyPage>
  );
}

export function ProductDetailScreen() {
  const { ctx, now } = useSalesBase();
  const product = textOf(useLocalSearchParams()['name']) ?? '';
  // History is asked for across all brands, with the year taken from the current Baghdad month.
  const read = useAdvisor(
    { tab: 'product_history', brand_code: 'all', year: baghdadMonth(now).year, product },
    HistorySchema,
  );
  const rowsOf = ({ rows }: z.output<typeof HistorySchema>) =>
    listRows('Month by month', rows, ({ period, rank, revenue, quantity, orders }, at) => {
      // Compares each month with the entry after it, so rows must run from newest to oldest. With
      // revenues of 120 then 100, the first row shows the change from 100 to 120. The last row has
      // nothing to compare with and passes undefined.
      const change = historyChange(revenue, rows[at + 1]?.revenue);
      // Characters 2 to 4 of the period give the short year: 2026-03 shows '26.
      return (
        <Line
          start={
            <>
              <Words ink="plain" text={`${formatPeriodShort(period, ctx.lang)} '${period.slice(2, 4)}`} />
              <Words text={`#${rank}`} />
            </>
          }
          title={formatIqd(revenue)}
          sub={`${formatInt(quantity)} units · ${formatInt(orders)} orders`}
          end={
            change !== null && (
              <Words bold text={isolateNumber(signedPct(change))} ink={change >= 0 ? 'good' : 'danger'} />
            )
          }
        />
      );
    });
  return <LegacyPage title={product} read={read} rows={rowsOf} />;
}
