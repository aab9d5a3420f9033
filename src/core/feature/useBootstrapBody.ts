import { useSyncExternalStore } from 'react';

import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { onBootstrapStored, readStoredBootstrap } from '@/core/storage/storedBootstrap';

import { currentGate } from './gate';
import { recordOf } from './parse';
import { useGate } from './useGate';

/** The same object until the server sends another; null while nothing may be read. */
export const bootstrapBody = (): unknown =>
  currentGate() === 'open' ? (readStoredBootstrap(getOfflineOwner())?.body ?? null) : null;

/** For what only asks for a right, such as a link: unlike a snapshot it does not follow sync. */
export function useBootstrapBody(): unknown {
  useGate();
  return useSyncExternalStore(onBootstrapStored, bootstrapBody, bootstrapBody);
}

type Listing = 'served_collections' | 'served_capabilities' | 'supported_mutations';

/** A list with anything but texts in it cannot be trusted, and grants nothing. */
export function grants(body: unknown, listing: Listing, name: string): boolean {
  const list = recordOf(body)[listing];
  return Array.isArray(list) && list.includes(name) && list.every((each) => typeof each === 'string');
}
