/*
 * Draws each glyph of the GLYPHS table above its name, in the order of the table's keys.
 */
import { View } from 'react-native';

import { GLYPHS, type IconName } from '@/ui/icon/glyphs';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Sample } from './Sample';

export function IconSection() {
  // At 25% each, four cells fill a row exactly. Only rowGap is set, since a gap between columns
  // would push the fourth cell to the next row.
  return (
    <Sample name="GLYPHS">
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', rowGap: 18 }}>
        {(Object.keys(GLYPHS) as IconName[]).map((name) => (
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
