/*
 * Stacks a one-line title, an optional one-line sub and the caller's children in a column that
 * takes the free width of its row. A null or empty `sub` renders nothing, so the column leaves no
 * gap for it.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** The two lines of a row, and what else it says below them. */
export const Words = ({ title, sub, children }: PropsWithChildren<{ title: string; sub: string | null }>) => (
  <View style={styles.words}>
    <Text variant="label" weight="semibold" numberOfLines={1} style={styles.title}>
      {title}
    </Text>
    {sub ? (
      <Text variant="caption" numberOfLines={1} style={styles.sub}>
        {sub}
      </Text>
    ) : null}
    {children}
  </View>
);

const styles = StyleSheet.create({
  words: { flex: 1, alignItems: 'flex-start', gap: 2, minWidth: 0 },
  title: { color: GX.label },
  sub: { color: tokens.textColors.secondary },
});
