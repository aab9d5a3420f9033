import { memo } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { hidden } from '@/ui/theme/hidden';
import { FLAT_PILL, PILL, type PillTone } from '@/ui/theme/tones';

export interface PillRecord {
  readonly tone: PillTone;
  readonly label: string;
  /** A glyph, or "spinner" while something runs. */
  readonly icon?: IconName | 'spinner' | null;
}

/** One line of status. */
export const Pill = memo(function Pill({ pill }: { pill: PillRecord }) {
  const { flat } = useFinish();
  const { fill, ink } = (flat ? FLAT_PILL : PILL)[pill.tone];
  const size = flat ? 12 : 14;
  return (
    <View accessibilityRole="text" style={[flat ? styles.flat : styles.raised, { backgroundColor: fill }]}>
      {pill.icon === 'spinner' && <ActivityIndicator {...hidden()} size={size} color={ink} />}
      {pill.icon && pill.icon !== 'spinner' && (
        <LeaveIcon name={pill.icon} size={size} color={ink} strokeWidth={flat ? 2.4 : 2} />
      )}
      <Text variant="caption" numberOfLines={1} style={[flat && styles.flatLabel, { color: ink }]}>
        {pill.label}
      </Text>
    </View>
  );
});

const capsule = { flexShrink: 0, flexDirection: 'row', alignItems: 'center' } as const;
const styles = StyleSheet.create({
  raised: { ...capsule, minHeight: 26, paddingHorizontal: 11, borderRadius: 13, gap: 5 },
  flat: { ...capsule, minHeight: 22, paddingHorizontal: 10, paddingVertical: 3, borderRadius: 99, gap: 4 },
  flatLabel: { fontSize: 11, lineHeight: 15 },
});
