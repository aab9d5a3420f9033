/*
 * Draws one entry of the shares list, choosing the layout by item.type. The list is flat:
 * headings, shares, customers and plain texts arrive as separate items, and the cell needs nothing
 * from its neighbours. It keeps no state, and only a customer row passes a tap on, through onOpen.
 */
import { StyleSheet, View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { PulseCard } from '@/ui/list/PulseCard';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { SharesItem } from '../model/shares';
import { CustomerRow } from './CustomerRow';
import { PlanBar, PlanChip } from './Plan';

interface Props {
  ctx: ViewContext;
  item: SharesItem;
  onOpen: (payerId: string) => void;
}

export function SharesCell({ ctx, item, onOpen }: Props) {
  switch (item.type) {
    // Without a text there were no sales: the card then says so and leaves out the line on how the
    // summary was made, which would have nothing to explain.
    case 'summary':
      return (
        <PulseCard style={styles.card}>
          <Text variant="body" style={styles.ink}>
            {item.text ?? ctx.t('ego.no_sales')}
          </Text>
          {item.text && (
            <Text variant="meta" style={styles.quiet}>
              {ctx.t('ego.summary_how')}
            </Text>
          )}
        </PulseCard>
      );
    case 'head':
      return (
        <View style={styles.head}>
          <SectionHead title={item.text} />
        </View>
      );
    // The title takes the free width and is cut to one line, so the chip beside it stays visible.
    // The chip and the bar read the same plan.
    case 'share':
      return (
        <View style={styles.share}>
          <View style={styles.line}>
            <Text variant="body" numberOfLines={1} style={styles.title}>
              {item.title}
            </Text>
            <PlanChip ctx={ctx} plan={item.plan} />
          </View>
          <PlanBar ctx={ctx} plan={item.plan} sub={item.sub} />
        </View>
      );
    // The row's net is what this list shows as pieces.
    case 'customer':
      return <CustomerRow ctx={ctx} row={item.row} pieces={item.row.net} plan={item.plan} onOpen={onOpen} />;
    // The types left over, such as empty and legend, double as the names of their styles. A new
    // type needs its own case, or else a text and a style of the same name.
    default:
      return (
        <Text variant={item.type === 'empty' ? 'body' : 'caption'} style={styles[item.type]}>
          {item.text}
        </Text>
      );
  }
}

const { primary, secondary } = tokens.textColors;
const styles = StyleSheet.create({
  card: { gap: 8, padding: 16 },
  ink: { color: primary },
  quiet: { color: secondary },
  head: { paddingTop: 24, paddingBottom: 8 },
  share: { gap: 4, paddingVertical: 12, borderTopWidth: 1, borderTopColor: tokens.line.hair },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, color: primary },
  empty: { padding: 24, color: secondary, textAlign: 'center' },
  legend: { paddingTop: 16, color: secondary },
});
