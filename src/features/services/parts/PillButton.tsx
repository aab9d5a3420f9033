import { Pressable, StyleSheet } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { onwardGlyph } from '@/ui/list/Chevron';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  onPress: () => void;
  icon?: IconName;
  /** With a chevron: it leads to another page. */
  onward?: boolean;
  tone?: 'charcoal' | 'trust';
}

/** The button of a tile or a banner. */
export function PillButton({ label, onPress, icon, onward, tone = 'charcoal' }: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={6}
      onPress={onPress}
      style={tone === 'trust' ? trustStyle : charcoalStyle}
    >
      {icon && <LeaveIcon name={icon} size={14} strokeWidth={2.2} color={onFill} />}
      <Text narrow variant="label" weight="semibold" numberOfLines={2} style={styles.label}>
        {label}
      </Text>
      {onward && <LeaveIcon name={onwardGlyph()} size={14} strokeWidth={2.2} color={onFill} />}
    </Pressable>
  );
}

const { onFill } = tokens.textColors;
const pill = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  gap: 6,
  minHeight: 38,
  minWidth: 72,
  paddingHorizontal: 10,
  paddingVertical: 4,
  borderRadius: 99,
} as const;
const styles = StyleSheet.create({
  charcoal: { ...pill, backgroundColor: tokens.flat.charcoal },
  trust: { ...pill, backgroundColor: tokens.tone.trust.fg },
  label: { flexShrink: 1, fontSize: 13, color: onFill },
});
const charcoalStyle = pressDim(0.8, styles.charcoal);
const trustStyle = pressDim(0.8, styles.trust);
