import { Pressable, StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

export interface FilterPill {
  /** "day" is the one that a press clears; the others open their choices. */
  readonly key: string;
  /** The current choice. */
  readonly label: string;
  readonly active: boolean;
}

/** The filters above a list. */
export function FilterPills({ pills, onPress }: { pills: readonly FilterPill[]; onPress: (key: string) => void }) {
  return (
    <View style={styles.line}>
      {pills.map(({ key, label, active }) => (
        <Pressable
          key={key}
          accessibilityRole="button"
          accessibilityLabel={label}
          aria-selected={active}
          hitSlop={4}
          onPress={() => onPress(key)}
          style={active ? activeStyle : restStyle}
        >
          <Text variant="caption" weight="semibold" numberOfLines={1} style={active ? styles.chosen : styles.label}>
            {label}
          </Text>
          <LeaveIcon name={key === 'day' ? 'cross' : 'chevd'} size={14} color={textColors.secondary} />
        </Pressable>
      ))}
    </View>
  );
}

const { textColors, status, line, surfaces } = tokens;
const pill = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 6,
  minHeight: 36,
  maxWidth: '100%',
  paddingHorizontal: 13,
  borderWidth: 1,
  borderRadius: 18,
} as const;
const text = { flexShrink: 1 } as const;
const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  active: { ...pill, borderColor: textColors.blueInk, backgroundColor: status.info.fill },
  rest: { ...pill, borderColor: line.hair, backgroundColor: surfaces.card },
  chosen: { ...text, color: textColors.blueInk },
  label: { ...text, color: textColors.primary },
});
const activeStyle = pressDim(0.8, styles.active);
const restStyle = pressDim(0.8, styles.rest);
