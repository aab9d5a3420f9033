/*
 * Returns a callback that hands over the row's hint, starts the prefetch and navigates last, so
 * that both are under way before the page opens; it changes only when `nav` does.
 */
import { useCallback } from 'react';

import { useNav } from '@/core/feature/useNav';
import { queryClient } from '@/core/storage/queryCache';

import { type ClientHint, hintClient, prefetchClientPage } from '../../clientbook/useClient';
import { clientPath } from '../../links';

export type OpenClient = (client: ClientHint) => void;

/** Opens a client's page, filled with what the row knew. */
export function useOpenClient(): OpenClient {
  const nav = useNav();
  return useCallback(
    (client) => {
      hintClient(client);
      prefetchClientPage(queryClient, client.id);
      nav.open(clientPath(client.id));
    },
    [nav],
  );
}
