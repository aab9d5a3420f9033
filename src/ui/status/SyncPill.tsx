import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useT } from '@/core/lang/useT';
import { syncPillKind } from '@/core/sync/offlineClaim';
import { useIsOnline, useOfflineClaimed } from '@/core/sync/syncStore';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

const { fill, ink } = tokens.status.offline;

/** Over every screen: says that the phone is offline, unless the screen in view does. */
export function SyncPill({ onSyncQueue }: { onSyncQueue: boolean }) {
  const t = useT();
  const { top } = useSafeAreaInsets();
  const kind = syncPillKind({ onSyncQueue, isOnline: useIsOnline(), offlineClaimed: useOfflineClaimed() });
  if (!kind) return null;
  return (
    <View accessibilityLiveRegion="polite" style={[styles.tab, { top }]}>
      <PulseIcon name="wifioff" size={11} color={ink} />
      <Text fixed variant="micro" style={{ color: ink }}>
        {t('sync.offline')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  // hangs from the upper edge: there is room for it above every title, however long that is
  tab: {
    position: 'absolute',
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 18,
    paddingHorizontal: 10,
    borderBottomStartRadius: 10,
    borderBottomEndRadius: 10,
    backgroundColor: fill,
    pointerEvents: 'none',
  },
});
