import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A named group of samples, one below the other. */
export function Sample({ name, children }: PropsWithChildren<{ name: string }>) {
  return (
    <View style={{ gap: 10 }}>
      <Text variant="meta" weight="semibold" style={{ color: tokens.textColors.tertiary }}>
        {name}
      </Text>
      {children}
    </View>
  );
}
