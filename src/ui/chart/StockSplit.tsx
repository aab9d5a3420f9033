import { StyleSheet, View } from 'react-native';

import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { SPLIT_FILL, type StockKey } from './chartColors';
import { Hatch } from './Hatch';
import { Rows } from './Rows';
import { ShareBar } from './ShareBar';

export interface StockPart {
  readonly key: StockKey;
  readonly label: string;
  readonly figure: string;
  readonly value: number;
}

/** Goods that wait for their analysis. */
const ANALYSIS = ['#8C6BB0', SPLIT_FILL.analysis] as const;
const hatchOf = (key: StockKey) => (key === 'analysis' ? ANALYSIS : undefined);

/** What the stock is made of. What expires soon is still sellable, so it has a figure but no part of the bar. */
export function StockSplit({ split }: { split: readonly StockPart[] }) {
  const parts = split.filter(({ key, value }) => key !== 'soon' && value > 0);
  return (
    <View style={styles.block}>
      {parts.length > 0 && (
        <ShareBar
          height={16}
          parts={parts.map(({ key, value }) => ({ key, value, color: SPLIT_FILL[key], hatch: hatchOf(key) }))}
        />
      )}
      <Rows items={split} cols={2} gap={12}>
        {(part) => <Entry part={part} />}
      </Rows>
    </View>
  );
}

function Entry({ part: { key, label, figure } }: { part: StockPart }) {
  const hatch = hatchOf(key);
  return (
    <View accessible accessibilityLabel={joinA11y(label, figure)} style={styles.entry}>
      <View style={[styles.swatch, { backgroundColor: SPLIT_FILL[key] }]}>{hatch && <Hatch colors={hatch} />}</View>
      <View style={styles.words}>
        <Text variant="caption" numberOfLines={1} style={styles.label}>
          {label}
        </Text>
        <Text variant="body" weight="bold" style={styles.figure}>
          {figure}
        </Text>
      </View>
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  block: { gap: 14 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  swatch: { width: 12, height: 34, borderRadius: 6, overflow: 'hidden' },
  words: { flex: 1 },
  label: { color: textColors.secondary },
  figure: { color: textColors.primary, fontVariant: ['tabular-nums'] },
});
