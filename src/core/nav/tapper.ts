import { isEntitled } from '@/core/session/entitlements';
import { isFounderFrom } from '@/core/session/founder';
import { useAuthStore } from '@/core/session/sessionStore';
import { readCachedBootstrap } from '@/core/storage/storedBootstrap';

import { manifestResolves, type PushOptions } from './links';
import { resolveUrl } from './resolveUrl';

interface BootstrapPart {
  readonly served_capabilities?: unknown;
}

/** The employee who taps a notification now: the same one leads different people to different places. */
export function currentTapper(): PushOptions {
  const { body } = readCachedBootstrap();
  const { served_capabilities: capabilities } = (body ?? {}) as BootstrapPart;
  const crmActive = isEntitled('crm');
  return {
    crmActive,
    isFounder: isFounderFrom(body),
    sessionKind: useAuthStore.getState().sessionKind === 'card' ? 'card' : 'legacy',
    serves: (name) => Array.isArray(capabilities) && capabilities.includes(name),
    // with this right, every guard of the app lets people in
    resolves: (path) => manifestResolves(path, crmActive, resolveUrl),
  };
}
