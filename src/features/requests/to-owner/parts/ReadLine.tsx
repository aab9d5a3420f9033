import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { RqStatus } from '../../data/readers';
import type { FmsLine } from '../data/fmsRecords';
import { expText, rt } from '../formats';
import { batchKey, storeKey } from '../model/samples';

/** 05/2027, and where the batch lies. */
export function batchText(
  ctx: ViewContext,
  batch: { readonly store_no: number; readonly batch_no: string; readonly exp_date: string | null },
): string {
  const t = rt(ctx);
  const named = storeKey(batch.store_no);
  const store = named ? t(named) : t('store_n', { n: isolate(String(batch.store_no)) });
  return t('batch_line', { batch: isolate(batch.batch_no), exp: isolate(expText(batch.exp_date)), store });
}

/** One item of a request that nobody is deciding now. */
export function ReadLine({ ctx, l, status }: { ctx: ViewContext; l: FmsLine; status: RqStatus }) {
  const t = rt(ctx);
  const isApproved = status === 'approved';
  const pieces = isApproved ? (l.approved ?? 0) : l.asked;
  const isRemoved = isApproved && pieces === 0;
  return (
    <CardRow>
      <View style={styles.line}>
        <Text variant="body" weight="semibold" style={[styles.name, isRemoved && styles.removed, isRemoved && STRUCK]}>
          {isolate(l.name)}
        </Text>
        <Text variant="body" weight="semibold" style={isRemoved ? styles.removed : styles.count}>
          {isolate(fmt(pieces))}
        </Text>
      </View>
      {isRemoved ? (
        <Text variant="caption" style={styles.quiet}>
          {t('fms_removed_by_owner')}
        </Text>
      ) : null}
      {isApproved && !isRemoved && pieces !== l.asked ? (
        <Text variant="caption" style={styles.warning}>
          {t('fms_asked', { asked: isolate(fmt(l.asked)) })}
        </Text>
      ) : null}
      {(isApproved ? (l.batches ?? []) : []).map((batch) => (
        <View key={batchKey(batch)} style={styles.line}>
          <Text variant="caption" style={[styles.name, styles.quiet]}>
            {batchText(ctx, batch)}
          </Text>
          <Text variant="caption" style={styles.quiet}>
            {isolate(fmt(batch.qty))}
          </Text>
        </View>
      ))}
    </CardRow>
  );
}

const { textColors } = tokens;
const STRUCK = { textDecorationLine: 'line-through' } as const;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 12 },
  name: { flex: 1, color: textColors.primary },
  count: { color: textColors.primary },
  removed: { color: textColors.tertiary },
  quiet: { color: textColors.secondary },
  warning: { color: textColors.warningInk },
});
