import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { syncPillKind } from '@/core/sync/offlineClaim';
import { useIsOnline, useOfflineClaimed } from '@/core/sync/syncStore';
import { PulseIcon } from '@/ui/pulse/icons';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** Over every screen: says that the phone is offline, unless the screen in view does. */
export function SyncPill({ onSyncQueue }: { onSyncQueue: boolean }) {
  const { t } = useTranslation();
  const { top } = useSafeAreaInsets();
  const kind = syncPillKind({ onSyncQueue, isOnline: useIsOnline(), offlineClaimed: useOfflineClaimed() });
  if (!kind) return null;
  return (
    <View
      accessibilityLiveRegion="polite"
      style={{
        position: 'absolute',
        top: top + 6,
        alignSelf: 'center',
        flexDirection: 'row',
        alignItems: 'center',
        gap: 6,
        paddingVertical: 5,
        paddingHorizontal: 12,
        borderRadius: 999,
        borderWidth: 1,
        borderColor: 'rgba(90,76,56,0.16)',
        backgroundColor: tokens.status.offline.fill,
        pointerEvents: 'none',
      }}
    >
      <PulseIcon name="wifioff" size={14} color={tokens.status.offline.ink} />
      <Text variant="caption" style={{ color: tokens.status.offline.ink }}>
        {t('sync.offline')}
      </Text>
    </View>
  );
}
