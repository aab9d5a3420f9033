import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

import { FlatChipRow } from './FlatChipRow';

export interface Segment<V extends string = string> {
  readonly value: V;
  readonly label: string;
  readonly count: number;
  readonly selected: boolean;
}

interface Props<V extends string> {
  segments: readonly Segment<V>[];
  onSelect: (value: V) => void;
}

export const SEGMENT_COUNT_INK = tokens.textColors.tertiary;

/** Two to four tabs with their counts. */
export function Segmented<V extends string>({ segments, onSelect }: Props<V>) {
  const { flat } = useFinish();
  if (flat) {
    return <FlatChipRow chips={segments.map(({ value, ...chip }) => ({ ...chip, key: value }))} onSelect={onSelect} />;
  }
  return (
    <View accessibilityRole="tablist" style={styles.track}>
      {segments.map(({ value, label, count, selected }) => (
        <Pressable
          key={value}
          accessibilityRole="tab"
          accessibilityLabel={`${label} ${count}`}
          aria-selected={selected}
          onPress={() => onSelect(value)}
          style={selected ? styles.chosen : styles.segment}
        >
          <Text variant="label" numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.7} style={styles.label}>
            {label}
          </Text>
          <Text variant="caption" weight="heavy" style={styles.count}>
            {count}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const segment = {
  flex: 1,
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  gap: 6,
  minHeight: 44,
  paddingHorizontal: 4,
  borderRadius: 14,
} as const;
const styles = StyleSheet.create({
  track: { flexDirection: 'row', gap: 4, padding: 4, borderRadius: 18, backgroundColor: 'rgba(23,24,27,0.05)' },
  segment,
  chosen: { ...segment, backgroundColor: tokens.surfaces.card, boxShadow: '0 1px 2px rgba(64,44,20,0.08)' },
  label: { flexShrink: 1, color: tokens.textColors.primary },
  count: { color: SEGMENT_COUNT_INK },
});
