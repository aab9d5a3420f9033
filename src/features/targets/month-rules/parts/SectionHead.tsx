/*
 * Sets a section's title, announced as a header, with an optional count in a pill beside it.
 */
import { StyleSheet, View } from 'react-native';

import { SmallPill } from '@/ui/read/cells/SmallPill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import type { PillTone } from '@/ui/theme/tones';

interface Props {
  label: string;
  /**
   * Already formatted, so the text "0" would still be drawn; null or an empty string hides the
   * pill, and so does a missing tone.
   */
  count?: string | null;
  tone?: PillTone;
}

export const SectionHead = ({ label, count, tone }: Props) => (
  <View style={styles.line}>
    <Text variant="bodyLarge" weight="bold" accessibilityRole="header" style={styles.label}>
      {label}
    </Text>
    {count && tone ? <SmallPill tone={tone} text={count} /> : null}
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flexShrink: 1, color: tokens.textColors.primary },
});
