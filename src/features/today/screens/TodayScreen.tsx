import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';

import { registerPulseCardTarget } from '@/core/launch/launch';
import { launchMetrics } from '@/core/launch/launchMetrics';
import { markTodayFirstFrame } from '@/core/nav/signals';
import { bannerVM, type BannerStatus, freshnessVM } from '@/core/sync/statusLines';
import { type SyncStoreState, useSyncStatus } from '@/core/sync/syncStore';
import { useMe } from '@/features/me/useMe';
import { frames } from '@/platform/frames/frames';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { TabPage } from '@/ui/dock/TabPage';
import { StatusBanner } from '@/ui/pulse/StatusBanner';
import { OfflineClaim } from '@/ui/sync/OfflineClaim';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { AndroidUpdateAsk } from '../parts/AndroidUpdateAsk';
import { GreetingHeader } from '../parts/GreetingHeader';

function statusOf({ isOnline, pendingCount, failedCount }: SyncStoreState): BannerStatus | null {
  if (!isOnline) return { kind: 'offline', queued: pendingCount };
  return failedCount > 0 ? { kind: 'attention', count: failedCount } : null;
}

/** Greets the employee, and says how the phone stands with the servers. */
export function TodayScreen() {
  const { t } = useTranslation();
  const { snapshot, now } = useMe();
  const at = snapshot.gated ? null : snapshot.receivedAt;
  const banner = bannerVM({ t }, statusOf(useSyncStatus()));
  const freshness = freshnessVM({ t, now }, at ? { at, kind: 'quiet' } : null);

  useEffect(() => {
    registerPulseCardTarget(null);
    frames.idle(() => launchMetrics.todayIdle());
  }, []);

  return (
    <TabPage onLayout={markTodayFirstFrame}>
      <DockScrollView contentContainerStyle={{ gap: 16 }}>
        <GreetingHeader now={now} />
        {banner && (
          <StatusBanner variant={banner.variant === 'attention' ? 'attention' : 'offline'} text={banner.text} />
        )}
        {freshness && (
          <Text variant="caption" style={{ color: tokens.textColors.secondary }}>
            {freshness.text}
          </Text>
        )}
      </DockScrollView>
      <OfflineClaim />
      <AndroidUpdateAsk t={t} />
    </TabPage>
  );
}
