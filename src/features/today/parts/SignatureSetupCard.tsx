import { StyleSheet } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title: string;
  body: string;
  action: string;
  onPress: () => void;
}

/** Asks somebody who signs papers for a signature. */
export const SignatureSetupCard = ({ title, body, action, onPress }: Props) => (
  <PulseCard style={styles.card}>
    <Text variant="body" weight="semibold" style={styles.title}>
      {title}
    </Text>
    <Text variant="meta" style={styles.body}>
      {body}
    </Text>
    <GhostButton icon="pencil" label={action} onPress={onPress} />
  </PulseCard>
);

const styles = StyleSheet.create({
  card: { gap: 8, padding: 16 },
  title: { color: tokens.textColors.primary },
  body: { marginBottom: 4, color: tokens.textColors.secondary },
});
