import { useMemo } from 'react';

import { useNav } from '@/core/feature/useNav';
import { builtLink } from '@/core/nav/builtLink';
import { queryClient } from '@/core/storage/queryCache';

import { type ClientHint, hintClient, prefetchClientPage } from '../../clientbook/useClient';
import { clientPath } from '../../links';

export type OpenClient = ((client: ClientHint) => void) | undefined;

/** Opens a client's page, filled with what the row knew. Undefined in a build without that page. */
export function useOpenClient(): OpenClient {
  const nav = useNav();
  return useMemo(() => {
    if (!builtLink(clientPath('any'))) return undefined;
    return (client) => {
      hintClient(client);
      prefetchClientPage(queryClient, client.id);
      nav.open(clientPath(client.id));
    };
  }, [nav]);
}
