import { Pressable, StyleSheet } from 'react-native';

import { Text } from '@/ui/text/Text';

import type { GlassIconName } from './glassGlyphs';
import { GlassIcon } from './GlassIcon';
import { GX } from './gx';
import { pressFeedback } from './pressFeedback';

interface Props {
  label: string;
  on?: boolean;
  icon?: GlassIconName;
  onPress: () => void;
}

/** A filter that is on or off. */
export function GlassChip({ label, on = false, icon, onPress }: Props) {
  const ink = on ? '#FFFFFF' : GX.label;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={on}
      hitSlop={6}
      onPress={onPress}
      style={(state) => [on ? styles.on : styles.off, feedback(state)]}
    >
      {icon && <GlassIcon name={icon} size={12} color={ink} />}
      <Text variant="caption" weight="semibold" numberOfLines={1} style={[styles.label, { color: ink }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const feedback = pressFeedback(0.95);
const chip = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 5,
  height: 32,
  paddingHorizontal: 12,
  borderWidth: 1,
  borderRadius: GX.r.chip,
} as const;
const styles = StyleSheet.create({
  on: { ...chip, borderColor: 'rgba(255,255,255,0.25)', backgroundColor: 'rgba(28,28,32,0.85)' },
  off: { ...chip, borderColor: GX.glassSoftLine, backgroundColor: GX.glassSoft },
  label: { fontSize: 12.5 },
});
