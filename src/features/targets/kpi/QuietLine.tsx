/*
 * Draws a card with one muted text, and below it whatever the caller adds.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A card that only says why there is nothing in it. */
export const QuietLine = ({ text, children }: { text: string; children?: ReactNode }) => (
  <PulseCard style={styles.card}>
    <Text variant="meta" style={styles.text}>
      {text}
    </Text>
    {children}
  </PulseCard>
);

/**
 * The gap shows only when there are children, since the text is otherwise alone.
 */
const styles = StyleSheet.create({
  card: { gap: 4, padding: 16 },
  text: { color: tokens.textColors.secondary },
});
