import { router } from 'expo-router';

import { pushRoute } from '@/core/nav/links';
import { launchDone } from '@/core/nav/signals';
import { createTapRouter } from '@/core/nav/tapRouter';
import { isEntitled } from '@/core/session/entitlements';
import { useAuthStore } from '@/core/session/sessionStore';
import { readCachedBootstrap } from '@/core/storage/storedBootstrap';
import { notifications } from '@/platform/notifications/notifications';

interface BootstrapPart {
  readonly served_capabilities?: readonly unknown[];
  readonly employee?: { readonly is_founder?: unknown };
}

/** Opens the screen behind every notification that is tapped. `resolves` tells whether the app has a screen at a path. */
export function installPushTaps(resolves: (path: string) => boolean): () => void {
  const { tap } = createTapRouter({
    launchDone,
    route(data) {
      const { served_capabilities: capabilities, employee } = (readCachedBootstrap().body ?? {}) as BootstrapPart;
      return pushRoute(data, {
        crmActive: isEntitled('crm'),
        isFounder: employee?.is_founder === true,
        sessionKind: useAuthStore.getState().sessionKind === 'card' ? 'card' : 'legacy',
        serves: (name) => capabilities?.includes(name) ?? false,
        resolves,
      });
    },
    navigate: (path) => router.push(path),
  });
  return notifications.onTapped(tap);
}
