import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { PressRow } from '@/ui/list/PressRow';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { FmsLine, StockBatch } from '../data/fmsRecords';
import { rt } from '../formats';
import { type BatchPick, batchKey, isUsable, pickedTotal, sortedStock } from '../model/samples';
import { PiecesLine } from './PiecesLine';
import { batchText } from './ReadLine';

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
  const taken = new Map(picks.map((pick) => [batchKey(pick), pick.qty]));
  const covered = pickedTotal(picks);
  const stock = qty > 0 ? sortedStock(line.stock ?? []) : [];
  const asked = t('fms_asked', { asked: isolate(fmt(line.asked)) });
  const before = line.last_month === null ? '' : t('fms_last_month', { n: isolate(fmt(line.last_month)) });
  return (
    <CardRow>
      <PiecesLine
        ctx={ctx}
        name={line.name}
        caption={[asked, before].filter(Boolean).join('\n')}
        qty={qty}
        onQty={onQty}
        isShort={covered !== qty}
      />
      {covered === qty ? null : (
        <Text variant="caption" style={styles.danger}>
          {covered > 0 ? t('fms_short', { n: isolate(fmt(covered)) }) : t('no_stock')}
        </Text>
      )}
      {stock.map((batch) => {
        const key = batchKey(batch);
        return <Batch key={key} ctx={ctx} batch={batch} pieces={taken.get(key) ?? 0} onPress={() => onPrefer(key)} />;
      })}
      {stock.filter(isUsable).length > 1 ? (
        <Text variant="caption" weight="regular" style={styles.quiet}>
          {t('prefer_hint')}
        </Text>
      ) : null}
    </CardRow>
  );
}

interface BatchProps {
  ctx: ViewContext;
  batch: StockBatch;
  /** Taken from it. */
  pieces: number;
  onPress: () => void;
}

function Batch({ ctx, batch, pieces, onPress }: BatchProps) {
  const t = rt(ctx);
  const name = batchText(ctx, batch);
  const stock = batch.sellable ? t('in_stock', { n: isolate(fmt(batch.qty)) }) : t('batch_held');
  const given = pieces > 0 ? t('pieces_n', { n: isolate(fmt(pieces)) }) : null;
  return (
    <PressRow
      accessibilityLabel={joinA11y(name, stock, batch.location, given)}
      accessibilityHint={t('prefer_hint')}
      disabled={!isUsable(batch)}
      onPress={onPress}
      style={[styles.batch, pieces > 0 && styles.taken, !isUsable(batch) && styles.unusable]}
    >
      <View style={styles.words}>
        <Text variant="caption" style={styles.name}>
          {name}
        </Text>
        <Text variant="caption" weight="regular" style={styles.quiet}>
          {[stock, batch.location && isolate(batch.location)].filter(Boolean).join(' · ')}
        </Text>
      </View>
      {pieces > 0 ? (
        <Text variant="body" weight="semibold" style={styles.given}>
          {isolate(fmt(pieces))}
        </Text>
      ) : null}
    </PressRow>
  );
}

const { textColors, surfaces, line: lines } = tokens;
const styles = StyleSheet.create({
  words: { flex: 1 },
  name: { color: textColors.primary },
  quiet: { color: textColors.secondary },
  danger: { color: textColors.dangerInk },
  given: { color: textColors.successInk },
  batch: {
    gap: 10,
    paddingVertical: 7,
    paddingHorizontal: 12,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: lines.hair,
  },
  taken: { backgroundColor: surfaces.successFill, borderColor: surfaces.successFill },
  unusable: { opacity: 0.5 },
});
