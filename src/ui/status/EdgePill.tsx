import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const { fill, ink } = tokens.status.offline;
export const EDGE_PILL_HEIGHT = 18;

/** Hangs from the upper edge: there is room for it above every title, however long that is. */
export function EdgePill({ icon, text }: { icon: 'wifioff' | 'clock'; text: string }) {
  const { top } = useSafeAreaInsets();
  return (
    <View accessibilityLiveRegion="polite" style={[styles.tab, { top }]}>
      <PulseIcon name={icon} size={11} color={ink} />
      <Text fixed variant="micro" numberOfLines={1} style={styles.text}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tab: {
    position: 'absolute',
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: '96%',
    height: EDGE_PILL_HEIGHT,
    paddingHorizontal: 10,
    borderBottomStartRadius: 10,
    borderBottomEndRadius: 10,
    backgroundColor: fill,
    pointerEvents: 'none',
  },
  text: { flexShrink: 1, color: ink },
});
