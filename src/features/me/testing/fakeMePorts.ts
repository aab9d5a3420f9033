import { fakeReadPorts } from '@/core/feature/testing/fakePorts';

import type { MePorts } from '../data/mePorts';

/** Tests: a phone with a bootstrap and nothing else. Give what the test is about. */
export function fakeMePorts({ body, ...given }: Partial<MePorts> & { readonly body?: unknown } = {}) {
  const { storeBootstrap, ...phone } = fakeReadPorts({ body });
  const ports: MePorts = {
    ...phone,
    localPrefs: () => null,
    library: () => ({ state: 'idle', pendingBytes: 0, storedBytes: 0, oldBytes: 0 }),
    sessionKind: () => 'card',
    fallbackName: () => null,
    removeOldDocuments: () => 0,
    fetchSampleApprovers: async () => ({}),
    applyLanguage: async () => 'done',
    ...given,
  };
  return { ports, storeBootstrap };
}
