import { StyleSheet } from 'react-native';

import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  label: string;
  target: string;
  onOpen: (target: string) => void;
}

/** The way to a longer list. */
export function LinkRow({ label, target, onOpen }: Props) {
  return (
    <PressRow
      accessibilityRole="link"
      accessibilityLabel={label}
      onPress={() => onOpen(target)}
      dim={0.6}
      style={styles.link}
    >
      <Text variant="label" style={styles.label}>
        {label}
      </Text>
      <Chevron />
    </PressRow>
  );
}

const styles = StyleSheet.create({
  link: {
    minHeight: 44,
    justifyContent: 'flex-end',
    gap: 4,
    paddingHorizontal: 6,
  },
  label: { color: tokens.textColors.redInk },
});
