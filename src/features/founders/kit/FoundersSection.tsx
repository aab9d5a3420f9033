/*
 * Draws the heading over a part of a screen, with an optional link at the end of its line.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { WordButton } from './WordButton';

interface Props {
  title: string;
  /**
   * Spread into `WordButton` as its props, so the names of these fields have to match that
   * component's.
   */
  link?: { readonly label: string; readonly onPress: () => void };
}

export const FoundersSection = ({ title, link }: Props) => (
  <View style={styles.line}>
    <Text variant="heading" accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
    {link && <WordButton role="link" {...link} />}
  </View>
);

/**
 * `baseline` puts the small link on the same line of writing as the larger heading; centring would
 * lift it.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'baseline', gap: 12, marginTop: 18, marginBottom: 8 },
  title: { flex: 1, minWidth: 0, color: tokens.textColors.primary },
});
