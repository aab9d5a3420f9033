import { View } from 'react-native';

import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const { redInk } = tokens.textColors;

/** What is wrong with the field above. */
export function ErrorLine({ text, id }: { text: string; id?: string }) {
  return (
    <View
      id={id}
      accessible
      accessibilityRole="alert"
      // polite: a form that finds several errors has each of them read
      accessibilityLiveRegion="polite"
      style={{ flexDirection: 'row', alignItems: 'flex-start', gap: 6, marginTop: 8, marginHorizontal: 4 }}
    >
      <View style={{ marginTop: 2 }}>
        <PulseIcon name="alert" size={16} color={redInk} />
      </View>
      <Text variant="note" style={{ flex: 1, color: redInk }}>
        {text}
      </Text>
    </View>
  );
}
