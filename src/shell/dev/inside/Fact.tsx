import { View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** A name and its value on one line. */
export function Fact({ name, value }: { name: string; value: string }) {
  return (
    <View style={{ flexDirection: 'row', justifyContent: 'space-between', gap: 12 }}>
      <Text variant="meta" style={{ color: tokens.textColors.secondary }}>
        {name}
      </Text>
      <Text variant="meta" weight="semibold" style={{ color: tokens.textColors.primary, flexShrink: 1 }}>
        {value}
      </Text>
    </View>
  );
}
