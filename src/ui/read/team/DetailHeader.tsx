/*
 * Draws the heading of a visit's screen: a title held to two lines and announced as a header, with
 * a quieter line below it when sub is neither null nor empty.
 */
import { View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** What a visit's own screen is about. */
export function DetailHeader({ vm: { title, sub } }: { vm: { readonly title: string; readonly sub: string | null } }) {
  return (
    <View style={{ gap: 2, paddingHorizontal: 4 }}>
      <Text variant="title" accessibilityRole="header" numberOfLines={2} style={{ color: tokens.textColors.primary }}>
        {title}
      </Text>
      {sub ? (
        <Text variant="caption" style={{ color: tokens.textColors.secondary }}>
          {sub}
        </Text>
      ) : null}
    </View>
  );
}
