import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** The heading of a card, with pills at its end. Those that find no room beside it go under it. */
export function HeroHead({ title, children }: PropsWithChildren<{ title: string | null | undefined }>) {
  return (
    <View style={styles.line}>
      <View style={styles.title}>
        {title ? (
          <Text variant="heading" accessibilityRole="header" style={styles.text}>
            {title}
          </Text>
        ) : null}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  title: { flexGrow: 1, flexShrink: 1 },
  text: { color: tokens.textColors.primary },
});
