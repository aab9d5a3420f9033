import { StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** At the foot of a card: leads to the rest of what it shows. */
export const CardLink = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Press
    accessibilityRole="link"
    accessibilityLabel={label}
    hitSlop={6}
    dim={0.6}
    onPress={onPress}
    style={styles.link}
  >
    <Text variant="label" style={styles.label}>
      {label}
    </Text>
  </Press>
);

const styles = StyleSheet.create({
  link: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 36 },
  label: { color: tokens.textColors.redInk },
});
