import { SyncPill } from '@/ui/sync/SyncPill';

import { PlainStack } from './boot/PlainStack';
import { ProtectedLayout } from './boot/ProtectedLayout';

/** The signed-in app. */
export function AppLayout() {
  return (
    <ProtectedLayout>
      <PlainStack />
      <SyncPill onSyncQueue={false} />
    </ProtectedLayout>
  );
}
