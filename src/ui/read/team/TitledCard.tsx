/*
 * Wraps any content in a padded card, under a bold heading that is announced as a header. The gap
 * of the card spaces the heading and the children alike.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A card of lines under their heading. */
export function TitledCard({ title, children }: PropsWithChildren<{ title: string | null }>) {
  // A null or empty title leaves no heading and no gap for it.
  return (
    <PulseCard style={styles.card}>
      {title ? (
        <Text variant="body" weight="bold" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      ) : null}
      {children}
    </PulseCard>
  );
}

const styles = StyleSheet.create({ card: { gap: 12, padding: 16 }, title: { color: tokens.textColors.primary } });
