import { StyleSheet } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title?: string | null;
  body?: string | null;
}

/** A few words about the page. */
export function InfoCard({ title, body }: Props) {
  if (!title && !body) return null;
  return (
    <PulseCard style={styles.card}>
      {title ? (
        <Text variant="body" weight="semibold" style={styles.title}>
          {title}
        </Text>
      ) : null}
      {body ? (
        <Text variant="meta" style={styles.body}>
          {body}
        </Text>
      ) : null}
    </PulseCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4, paddingVertical: 14, paddingHorizontal: 16 },
  title: { color: tokens.textColors.primary },
  body: { color: tokens.textColors.secondary },
});
