import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  title: string;
  meta?: string | null;
  aside?: ReactNode;
  /** Screen readers jump to it from card to card. */
  heading?: boolean;
}

/** The first line of a card: what it is about, and from when. */
export function CardHead({ title, meta, aside, heading = false }: Props) {
  return (
    <View style={styles.line}>
      <Text variant="body" weight="bold" accessibilityRole={heading ? 'header' : undefined} style={styles.title}>
        {title}
      </Text>
      {meta ? (
        <Text variant="caption" style={styles.meta}>
          {meta}
        </Text>
      ) : null}
      {aside}
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: 10,
  },
  title: { flexShrink: 1, color: tokens.textColors.primary },
  meta: { color: tokens.textColors.secondary },
});
