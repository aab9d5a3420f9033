import { StyleSheet, View } from 'react-native';

import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { tokens } from '@/ui/theme/tokens';

import { Chip, type ChipSkin } from './Chip';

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
        <Chip
          key={key}
          accessibilityRole="button"
          label={label}
          selected={active}
          skin={SKIN}
          onPress={() => onPress(key)}
          after={<LeaveIcon name={key === 'day' ? 'cross' : 'chevd'} size={14} color={textColors.secondary} />}
        />
      ))}
    </View>
  );
}

const { textColors, status, line, surfaces } = tokens;
const pill = { minHeight: 36, paddingHorizontal: 13, borderWidth: 1, borderRadius: 18 } as const;
const SKIN: ChipSkin = {
  variant: 'caption',
  lines: 1,
  rest: {
    box: { ...pill, borderColor: line.hair, backgroundColor: surfaces.card },
    text: { color: textColors.primary },
    weight: 'semibold',
  },
  chosen: {
    box: { ...pill, borderColor: textColors.blueInk, backgroundColor: status.info.fill },
    text: { color: textColors.blueInk },
    weight: 'semibold',
  },
};
const styles = StyleSheet.create({ line: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });
