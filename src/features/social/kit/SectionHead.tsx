/*
 * Draws the title of a section, announced as a header, with an optional text at the other end of
 * the line.
 */
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { look } from './look';

export function SectionHead({
  title,
  aside,
  quiet = false,
}: {
  title: string;
  /**
   * Null, undefined or an empty text draws nothing, and the title stands alone.
   */
  aside?: string | null;
  /**
   * Unless this is set, the aside has the warning colour.
   */
  quiet?: boolean;
}) {
  return (
    <View style={[look.wrap, styles.head]}>
      <Text variant="label" weight="semibold" accessibilityRole="header" style={[look.primary, look.shrink]}>
        {title}
      </Text>
      {aside ? (
        <Text variant="caption" weight="semibold" style={quiet ? look.secondary : styles.aside}>
          {aside}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { justifyContent: 'space-between', paddingTop: 18, paddingBottom: 8 },
  aside: { color: tokens.textColors.warningInk },
});
