import { useT } from '@/core/lang/useT';
import { syncPillKind } from '@/core/sync/offlineClaim';
import { useIsOnline, useOfflineClaimed } from '@/core/sync/syncStore';

import { EdgePill } from './EdgePill';

/** Over every screen: says that the phone is offline, unless the screen in view does. */
export function SyncPill({ onSyncQueue }: { onSyncQueue: boolean }) {
  const t = useT();
  const kind = syncPillKind({ onSyncQueue, isOnline: useIsOnline(), offlineClaimed: useOfflineClaimed() });
  return kind && <EdgePill icon="wifioff" text={t('sync.offline')} />;
}
