import { useSyncExternalStore } from 'react';

import { readIsFounder } from '@/core/session/founder';
import { onBootstrapStored } from '@/core/storage/storedBootstrap';

/** Follows the stored bootstrap: who stops being a founder is out with the next one. */
export const useIsFounder = (): boolean => useSyncExternalStore(onBootstrapStored, readIsFounder, readIsFounder);
