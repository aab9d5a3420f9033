import { View } from 'react-native';

import { PULSE_ICONS, PulseIcon } from '@/ui/pulse/icons';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Sample } from './Sample';

export function IconSection() {
  return (
    <Sample name="PULSE_ICONS">
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', rowGap: 18 }}>
        {Object.keys(PULSE_ICONS).map((name) => (
          <View key={name} style={{ width: '25%', alignItems: 'center', gap: 6 }}>
            <PulseIcon name={name} size={28} color={tokens.textColors.primary} />
            <Text variant="micro" style={{ color: tokens.textColors.tertiary }}>
              {name}
            </Text>
          </View>
        ))}
      </View>
    </Sample>
  );
}
