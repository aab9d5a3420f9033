import { StyleSheet } from 'react-native';

import { Press } from '@/ui/button/Press';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** The player's second button. */
export function OutlineAction({ label, onPress }: { label: string | null; onPress: () => void }) {
  if (!label) return null;
  return (
    <Press dim={0.8} accessibilityLabel={label} onPress={onPress} style={styles.button}>
      <Text variant="bodyLarge" weight="bold" style={styles.label}>
        {label}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 50,
    alignSelf: 'stretch',
    borderRadius: 17,
    paddingHorizontal: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: tokens.surfaces.card,
    boxShadow: tokens.shadow.lift1,
  },
  label: { color: tokens.textColors.primary, textAlign: 'center' },
});
