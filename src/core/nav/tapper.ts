import { isEntitled } from '@/core/session/entitlements';
import { useAuthStore } from '@/core/session/sessionStore';
import { readCachedBootstrap } from '@/core/storage/storedBootstrap';

import { manifestResolves, type PushOptions } from './links';
import { resolveUrl } from './resolveUrl';

interface BootstrapPart {
  readonly served_capabilities?: unknown;
  readonly employee?: { readonly is_founder?: unknown };
}

/** The employee who taps a notification now: the same one leads different people to different places. */
export function currentTapper(): PushOptions {
  const { served_capabilities: capabilities, employee } = (readCachedBootstrap().body ?? {}) as BootstrapPart;
  const crmActive = isEntitled('crm');
  return {
    crmActive,
    isFounder: employee?.is_founder === true,
    sessionKind: useAuthStore.getState().sessionKind === 'card' ? 'card' : 'legacy',
    serves: (name) => Array.isArray(capabilities) && capabilities.includes(name),
    // with this right, every guard of the app lets people in
    resolves: (path) => manifestResolves(path, crmActive, resolveUrl),
  };
}
