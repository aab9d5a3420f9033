import { Pressable, StyleSheet } from 'react-native';

import { useErrorMark } from '@/ui/form/useErrorMark';
import { useFieldA11y } from '@/ui/form/useFieldA11y';
import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { useFinish } from '@/ui/theme/finish';
import { fieldRings, pickRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  icon?: IconName;
  /** Of the field, for screen readers: it stands above. */
  label: string;
  /** What was picked. */
  display: string | null;
  placeholder: string;
  invalid: boolean;
  onPress: () => void;
}

/** A field that is filled by picking from a sheet. */
export function PickField({ icon, label, display, placeholder, invalid, onPress }: Props) {
  const { flat } = useFinish();
  const mark = useErrorMark(invalid);
  const states = useFieldA11y(invalid);
  return (
    <Pressable
      ref={mark}
      {...states}
      // a browser allows it on no button
      aria-required={undefined}
      accessibilityRole="button"
      accessibilityLabel={joinA11y(label, display ?? placeholder)}
      onPress={onPress}
      style={[styles.field, pickRing(RINGS, flat, invalid)]}
    >
      {icon && <LeaveIcon name={icon} size={18} color={secondary} />}
      <Text variant="body" weight="semibold" numberOfLines={2} style={display ? styles.ink : styles.quiet}>
        {display ?? placeholder}
      </Text>
    </Pressable>
  );
}

const RINGS = fieldRings({ x: 14, y: 10 });
const { primary, secondary } = tokens.textColors;
const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 56,
    borderRadius: 16,
    backgroundColor: tokens.surfaces.card,
  },
  ink: { flexShrink: 1, color: primary },
  quiet: { flexShrink: 1, color: secondary },
});
