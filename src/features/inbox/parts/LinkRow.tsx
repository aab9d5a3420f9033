import { Pressable, StyleSheet } from 'react-native';

import { Chevron } from '@/ui/list/Chevron';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  target: string;
  onOpen: (target: string) => void;
}

/** The way to a longer list. */
export function LinkRow({ label, target, onOpen }: Props) {
  return (
    <Pressable accessibilityRole="link" accessibilityLabel={label} onPress={() => onOpen(target)} style={pressable}>
      <Text variant="label" style={styles.label}>
        {label}
      </Text>
      <Chevron />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 4,
    paddingHorizontal: 6,
  },
  label: { color: tokens.textColors.redInk },
});
const pressable = pressDim(0.6, styles.link);
