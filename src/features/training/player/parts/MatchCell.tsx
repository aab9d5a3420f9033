import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { MatchCellVM } from '../model/questionVM';

const { tone, surfaces, flat, textColors } = tokens;
const PAIRED = '#F1F8F4';

function lookOf({ mark, picked, pair }: MatchCellVM): { fill: string; width: 1 | 2; border: string } {
  if (mark === 'right') return { fill: tone.green.bg, width: 2, border: tone.green.fg };
  if (mark === 'wrong') return { fill: '#FDF1F1', width: 2, border: tone.red.fg };
  if (picked) return { fill: pair === null ? surfaces.card : PAIRED, width: 2, border: flat.charcoal };
  if (pair !== null) return { fill: PAIRED, width: 1, border: '#CFE5D7' };
  return { fill: surfaces.card, width: 1, border: flat.hairFlat };
}

function inkOf({ mark, pair }: MatchCellVM): string {
  if (mark === 'wrong') return tone.red.ink;
  return mark === 'right' || pair !== null ? tone.green.ink : textColors.primary;
}

/** One side of a pair. Both partners show the same number. */
export function MatchCell({ item, locked, onPress }: { item: MatchCellVM; locked: boolean; onPress: () => void }) {
  const { text, picked, pair } = item;
  const { fill, width, border } = lookOf(item);
  const inset = { paddingVertical: 8 - width, paddingHorizontal: 10 - width };
  return (
    <Press
      dim={0.8}
      accessibilityLabel={pair === null ? text : `${text} ${pair}`}
      selected={picked || pair !== null}
      disabled={locked}
      onPress={onPress}
      style={[
        styles.cell,
        inset,
        { backgroundColor: fill, borderWidth: width, borderColor: border },
        pair !== null && !locked && styles.settled,
      ]}
    >
      <Text variant="label" style={[styles.text, { color: inkOf(item) }]}>
        {text}
      </Text>
      {pair !== null && (
        <View style={styles.pill}>
          <Text fixed variant="micro" weight="bold" style={{ color: textColors.onFill }}>
            {pair}
          </Text>
        </View>
      )}
    </Press>
  );
}

const styles = StyleSheet.create({
  cell: { minHeight: 56, borderRadius: 16, flexDirection: 'row', alignItems: 'center', gap: 6 },
  /** Its neighbours are what is left to pair. */
  settled: { opacity: 0.75 },
  text: { flex: 1, textAlign: 'center' },
  pill: {
    minWidth: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tone.green.fg,
  },
});
