/*
 * Frames one question of a sheet: its label and hint on a line that may wrap, and the controls
 * below. The label also names the group for screen readers, since the controls do not carry the
 * question themselves.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** One question of a sheet. */
export const Group = ({ label, hint, children }: PropsWithChildren<{ label: string; hint?: string }>) => (
  <View role="group" aria-label={label} style={styles.group}>
    <View style={styles.head}>
      <Text variant="label" weight="semibold" style={styles.label}>
        {label}
      </Text>
      <Text variant="caption" style={styles.hint}>
        {hint}
      </Text>
    </View>
    {children}
  </View>
);

const { textColors } = tokens;
/**
 * Label and hint differ in size, so they are aligned on their baseline.
 */
const styles = StyleSheet.create({
  group: { gap: 8, marginBottom: 6 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  label: { color: textColors.primary },
  hint: { color: textColors.secondary },
});
