import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { tx, type ViewContext } from '@/core/format/viewContext';

import { type PaymentReport, reportPill } from './paymentReport';
import { Pill } from './Pill';

/** What is going to happen with a late payment. */
export function ReportPills({ ctx, r }: { ctx: ViewContext; r: PaymentReport | null | undefined }) {
  const pill = reportPill(r);
  if (!pill) return null;
  return (
    <View style={styles.line}>
      <Pill tone={pill.tone} text={tx(ctx, `collect.${pill.key}`, { date: isolate(pill.date) }) ?? ''} />
      {r?.in_time && <Pill tone="green" text={tx(ctx, 'collect.rep_in_time') ?? ''} />}
    </View>
  );
}

const styles = StyleSheet.create({ line: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });
