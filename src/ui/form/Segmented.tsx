import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { tokens } from '@/ui/theme/tokens';

import { FlatChipRow } from './FlatChipRow';

export interface Segment<V extends string = string> {
  readonly value: V;
  readonly label: string;
  readonly count?: number | null;
  /** In place of the label and the count, for screen readers. */
  readonly a11y?: string;
  readonly selected: boolean;
}

interface Props<V extends string> {
  segments: readonly Segment<V>[];
  onSelect: (value: V) => void;
  disabled?: boolean;
}

export const SEGMENT_COUNT_INK = tokens.textColors.tertiary;

/** Two to four tabs, with or without counts. In the flat finish they are chips. */
export function Segmented<V extends string>({ segments, onSelect, disabled }: Props<V>) {
  const { flat } = useFinish();
  if (flat) {
    return (
      <FlatChipRow
        chips={segments.map(({ value, ...chip }) => ({ ...chip, key: value }))}
        onSelect={onSelect}
        disabled={disabled}
      />
    );
  }
  return <SegmentTrack segments={segments} onSelect={onSelect} disabled={disabled} />;
}

/** The same on one track, in either finish. */
export function SegmentTrack<V extends string>({ segments, onSelect, disabled = false }: Props<V>) {
  return (
    <View accessibilityRole="tablist" style={[styles.track, disabled && styles.off]}>
      {segments.map(({ value, label, count, a11y, selected }) => (
        <Press
          key={value}
          accessibilityRole="tab"
          accessibilityLabel={a11y ?? (typeof count === 'number' ? `${label} ${count}` : label)}
          disabled={disabled}
          aria-selected={selected}
          onPress={() => onSelect(value)}
          style={selected ? styles.chosen : styles.segment}
        >
          <Text
            variant="label"
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.7}
            style={selected ? styles.label : styles.restLabel}
          >
            {label}
          </Text>
          {typeof count === 'number' && (
            <Text variant="caption" weight="heavy" style={styles.count}>
              {count}
            </Text>
          )}
        </Press>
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
  restLabel: { flexShrink: 1, color: tokens.textColors.secondary },
  off: { opacity: 0.5 },
  count: { color: SEGMENT_COUNT_INK },
});
