import { Tabs } from 'expo-router/js-tabs';
import { useEffect } from 'react';

import { setOriginTab } from '@/core/nav/originTab';
import { useAppIconBadge } from '@/core/push/badge';
import { useViewAs } from '@/core/session/view-as/viewAs';
import { GuideOncePopup } from '@/features/me/GuideOncePopup';
import { DockProvider } from '@/ui/dock/DockProvider';
import { SyncPill } from '@/ui/status/SyncPill';

import { ProtectedLayout } from '../boot/ProtectedLayout';
import { Dock } from './Dock';
import { withLinkTrail } from './linkTrail';
import { NO_BADGE, useApprovalsBadge, useInboxBadge } from './tabBadges';

type BarProps = Pick<Parameters<typeof Dock>[0], 'state' | 'navigation'>;

function DockWithBadges(props: BarProps) {
  const { routes, index } = props.state;
  const tab = routes[index ?? 0]?.name;
  // not a listener of the tabs: they say nothing of the first one, which a reload may have opened anywhere
  useEffect(() => {
    if (tab) setOriginTab(tab);
  }, [tab]);
  const inbox = useInboxBadge();
  useAppIconBadge(useViewAs(({ active }) => active) ? NO_BADGE : inbox);
  return <Dock {...props} inboxBadge={inbox} approvalsBadge={useApprovalsBadge()} />;
}

/** The signed-in app: a stack of screens for each tab, under one dock. */
export function AppTabsLayout() {
  return (
    <ProtectedLayout>
      <DockProvider>
        <Tabs
          initialRouteName="(today)"
          backBehavior="initialRoute"
          UNSTABLE_router={withLinkTrail}
          screenOptions={{ headerShown: false, lazy: true, freezeOnBlur: true }}
          tabBar={({ state, navigation }) => <DockWithBadges state={state} navigation={navigation} />}
        >
          <Tabs.Screen name="(today)" />
          <Tabs.Screen name="(services)" />
          <Tabs.Screen name="(myday)" />
          <Tabs.Screen name="(inbox)" />
          <Tabs.Screen name="(me)" />
        </Tabs>
      </DockProvider>
      <SyncPill onSyncQueue={false} />
      <GuideOncePopup />
    </ProtectedLayout>
  );
}
