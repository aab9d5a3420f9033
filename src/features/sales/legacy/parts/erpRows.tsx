/*
 * Draws monthly sales against target, as a bar chart and as rows, and stock items that unfold into
 * their batches. All of it is computed from props: the caller holds which items are open and
 * supplies today's date. Expiry colours come from a single helper, so an item's summary and its
 * batches follow the same limits.
 */
import { StyleSheet, View } from 'react-native';

import { dayDiff } from '@/core/format/days';
import { joined } from '@/core/format/joined';
import { PulseCard } from '@/ui/list/PulseCard';
import { formatInt, formatIqd } from '@/ui/looks/glass/figures';
import { GX } from '@/ui/looks/glass/gx';
import { FoldMark } from '@/ui/read/cells/FoldMark';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { MonthlyRecord, StockItem } from '../data/legacySchemas';
import { type Ink, Line, Words } from './legacyLook';

/**
 * Height of the plot area, and the length given to the largest figure in the chart.
 */
const PLOT = 160;

export function MonthlyChart({ months }: { months: readonly MonthlyRecord[] }) {
  // Sales and targets share one scale, so their bars can be compared across months. With a top of
  // 400, sales of 300 stand 120 high and a target of 400 fills all 160. The floor of 1 prevents
  // division by zero when there are no months or all figures are zero. A sales bar is at least 2
  // high, so a month without sales still leaves a mark.
  const top = Math.max(1, ...months.flatMap(({ net_sales, target }) => [net_sales, target]));
  return (
    <PulseCard style={styles.chart}>
      {months.map(({ month, month_name, net_sales, target }) => (
        <View key={month} style={styles.column}>
          <View style={styles.plot}>
            <View style={[styles.bar, { height: Math.max(2, (PLOT * net_sales) / top) }]} />
            {target > 0 && <View style={[styles.bar, styles.target, { height: (PLOT * target) / top }]} />}
          </View>
          <Text variant="micro" fixed style={styles.month}>
            {month_name.slice(0, 3)}
          </Text>
        </View>
      ))}
    </PulseCard>
  );
}

export function MonthlyRow({ month_name, net_sales, net_qty, target }: MonthlyRecord) {
  // Without a positive target there is no percentage, which also avoids dividing by zero. Rounding
  // comes before the colour is chosen: 350 of 500 gives 70 and reads as a warning, and 99.5
  // percent becomes 100 and reads as good.
  const reached = target > 0 ? Math.round((100 * net_sales) / target) : null;
  return (
    <Line
      start={
        <View style={styles.name}>
          <Words text={month_name} />
        </View>
      }
      title={formatIqd(net_sales)}
      sub={joined(`${formatInt(net_qty)} units`, target > 0 && `target ${formatIqd(target)}`)}
      end={
        reached !== null && (
          <Words bold text={`${reached}%`} ink={reached >= 100 ? 'good' : reached >= 70 ? 'warning' : 'danger'} />
        )
      }
    />
  );
}

function bandOf(day: string, today: string): { ink: Ink | null; days: number } {
  // Both limits are inclusive: 90 days is danger, 91 to 180 is a warning, 181 or more has no ink.
  // A date already past counts below zero and so falls under danger.
  const days = dayDiff(today, day);
  return { ink: days <= 90 ? 'danger' : days <= 180 ? 'warning' : null, days };
}

/**
 * Shared by the visible line and the spoken label, so that both say the same.
 */
const batchesOf = ({ batches, earliest_expiry }: StockItem) =>
  `${batches.length} ${batches.length === 1 ? 'batch' : 'batches'} · earliest ${earliest_expiry}`;

export const StockItemRow = ({
  item,
  today,
  open,
  onToggle,
}: {
  item: StockItem;
  today: string;
  open: boolean;
  /**
   * Called on a press of the summary row; the new state comes back through open.
   */
  onToggle: () => void;
}) => (
  <>
    <Line
      title={item.item_name}
      sub={item.item_no}
      spoken={`${batchesOf(item)}, ${formatInt(item.total_qty)} units`}
      onPress={onToggle}
      end={
        <>
          <Words bold ink="plain" text={formatInt(item.total_qty)} />
          <Words text="units" />
          <FoldMark open={open} />
        </>
      }
    >
      <Words ink={bandOf(item.earliest_expiry, today).ink ?? 'muted'} text={batchesOf(item)} />
    </Line>
    {open &&
      item.batches.map(({ expiry_date, batch_no, store_number, qty }) => {
        // Each batch is judged by its own date, while the summary uses the earliest one. The day
        // count appears only where an ink was assigned, so up to 180 days. Store is tested against
        // null so that a store numbered 0 is still named, and the key joins batch, store and date
        // because no single one of them has to be unique.
        const { ink, days } = bandOf(expiry_date, today);
        return (
          <View key={`${batch_no}:${store_number}:${expiry_date}`} style={styles.batch}>
            <View>
              <Words ink={ink ?? 'plain'} text={joined(`Exp ${expiry_date}`, ink && `${days}d`)} />
              <Words text={joined(batch_no && `Batch ${batch_no}`, store_number !== null && `Store ${store_number}`)} />
            </View>
            <Words ink="plain" text={formatInt(qty)} />
          </View>
        );
      })}
  </>
);

/**
 * The plot aligns its bars to the bottom edge, so they grow upwards from a common base.
 */
const styles = StyleSheet.create({
  chart: { flexDirection: 'row', gap: 2, padding: 12 },
  name: { width: 66 },
  column: { flex: 1, alignItems: 'center', gap: 4 },
  plot: { height: PLOT, flexDirection: 'row', alignItems: 'flex-end', gap: 2 },
  bar: { width: 8, borderRadius: 2, backgroundColor: GX.red },
  target: { backgroundColor: tokens.textColors.secondary, opacity: 0.3 },
  month: { fontSize: 9, color: tokens.textColors.secondary },
  batch: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginHorizontal: 14,
    paddingVertical: 8,
    borderTopWidth: 1,
    borderTopColor: GX.sep,
  },
});
