import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text/Text';
import { GradientFill } from '@/ui/theme/Gradient';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import type { HubHeaderVM } from '../model/headerVM';
import { OwnFace } from './OwnFace';
import { stopsOf } from './stopsOf';

/** Whose services these are. */
export function HubHeader({ vm }: { vm: HubHeaderVM }) {
  return (
    <View style={styles.row}>
      <View style={styles.words}>
        {vm.greeting && (
          <Text variant="label" numberOfLines={1} style={styles.greeting}>
            {vm.greeting}
          </Text>
        )}
        <Text variant="display" accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {vm.title}
        </Text>
      </View>
      <View {...hidden()} style={styles.avatar}>
        <GradientFill stops={stopsOf(flat.avatar)} angle={135} />
        {/* white would not be read on this ground */}
        <OwnFace vm={vm} fontSize={14} color={textColors.stoneInk} />
      </View>
    </View>
  );
}

const { textColors, flat } = tokens;
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 12,
    paddingHorizontal: 2,
    marginBottom: 14,
    pointerEvents: 'none',
  },
  words: { flex: 1, minWidth: 0 },
  greeting: { color: textColors.secondary },
  title: { color: textColors.primary },
  avatar: {
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 21,
    overflow: 'hidden',
  },
});
