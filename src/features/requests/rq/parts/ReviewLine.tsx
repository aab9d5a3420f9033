import { Pressable, StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { CardRow } from '@/ui/collect/CardRow';
import { fmt } from '@/ui/collect/collectText';
import { pressDim } from '@/ui/shared/pressDim';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { FmsLine } from '../fmsRecords';
import { rt } from '../formats';
import { type BatchPick, batchKey, pickedTotal, sortedStock } from '../samples';
import { parseWhole, wholeInput } from '../typedNumbers';
import { batchText } from './ReadLine';
import { Stepper } from './Stepper';

interface Props {
  ctx: ViewContext;
  line: FmsLine;
  qty: number;
  picks: readonly BatchPick[];
  onQty: (qty: number) => void;
  /** The batch to take from first. */
  onPrefer: (key: string) => void;
}

/** One item under the owner's decision: how many pieces, and from which batches. */
export function ReviewLine({ ctx, line, qty, picks, onQty, onPrefer }: Props) {
  const t = rt(ctx);
  const item = isolate(line.name);
  const taken = new Map(picks.map((pick) => [batchKey(pick), pick.qty]));
  const isShort = pickedTotal(picks) !== qty;
  const asked = t('fms_asked', { asked: isolate(fmt(line.asked)) });
  const before = line.last_month === null ? '' : t('fms_last_month', { n: isolate(fmt(line.last_month)) });
  return (
    <CardRow>
      <View style={styles.line}>
        <Text variant="body" weight="semibold" style={[styles.name, styles.words]}>
          {item}
        </Text>
        <Stepper
          text={String(qty)}
          onText={(text) => onQty(parseWhole(wholeInput(text, { max: 6 })) ?? 0)}
          onStep={(direction) => onQty(Math.max(0, qty + direction))}
          minusLabel={t('less')}
          plusLabel={t('more')}
          valueLabel={t('pieces_of', { item })}
          danger={isShort}
        />
      </View>
      <Text variant="caption" style={styles.quiet}>
        {[asked, before].filter(Boolean).join(' · ')}
      </Text>
      {isShort ? (
        <Text variant="caption" style={styles.danger}>
          {t('fms_short', { n: isolate(fmt(pickedTotal(picks))) })}
        </Text>
      ) : null}
      {qty > 0 &&
        sortedStock(line.stock ?? []).map((batch) => {
          const key = batchKey(batch);
          const pieces = taken.get(key) ?? 0;
          const isUsable = batch.sellable && batch.qty > 0;
          return (
            <Pressable
              key={key}
              accessibilityRole="button"
              accessibilityLabel={t('prefer_batch', { batch: isolate(batch.batch_no) })}
              aria-selected={pieces > 0}
              disabled={!isUsable}
              onPress={() => onPrefer(key)}
              style={pressDim(0.7, [styles.batch, pieces > 0 && styles.taken, !isUsable && styles.unusable])}
            >
              <Text variant="caption" style={[styles.quiet, styles.words]}>
                {batchText(ctx, batch)}
              </Text>
              <Text variant="caption" weight="semibold" style={styles.name}>
                {isolate(`${fmt(pieces)} / ${fmt(batch.qty)}`)}
              </Text>
            </Pressable>
          );
        })}
    </CardRow>
  );
}

const { textColors, surfaces, line: lines } = tokens;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 10 },
  words: { flex: 1, minWidth: 120 },
  name: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  danger: { color: textColors.dangerInk },
  batch: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 44,
    paddingHorizontal: 12,
    borderRadius: 12,
    boxShadow: `inset 0 0 0 1px ${lines.hair}`,
  },
  taken: { backgroundColor: surfaces.successFill, boxShadow: 'none' },
  unusable: { opacity: 0.5 },
});
