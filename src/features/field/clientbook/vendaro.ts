import { keepPreviousData, skipToken } from '@tanstack/react-query';

import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { listOf, recordOf, textOf } from '@/core/feature/parse';
import { demandList } from '@/core/feature/repeat';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { DAY_MS } from '@/core/format/days';
import { withQuery } from '@/core/net/paths';

import { clientApi, crmBff } from '../base/crmBff';
import { invalidate } from '../base/invalidate';
import { CLIENT_CHANGES_KEY, clientSkusKey, profileKey, visitsOrdersKey } from './clientKeys';
import { vendaroOrdersKey } from './vendaroOrders';

// A client's account in the ordering channel, and what was ordered there. The screens read the answers' members.

interface Link {
  readonly pharmacy_key: string;
  readonly on: boolean;
}

const searchKey = (clientId: string) => ['field-vendaro-search', clientId];

export const useVisitsOrders = (clientId: string | null | undefined, brand: string | null = null) =>
  useQueryRead({
    queryKey: [...visitsOrdersKey(clientId), brand],
    queryFn: clientId
      ? async () => recordOf(await crmBff(withQuery(clientApi(clientId, 'visits-orders'), { brand })))
      : skipToken,
    staleTime: 60_000,
    placeholderData: keepPreviousData,
  });

export const useVendaroSearch = (clientId: string, text: string, enabled: boolean) =>
  useQueryRead({
    queryKey: [...searchKey(clientId), text.trim()],
    queryFn: async () => recordOf(await crmBff(withQuery(clientApi(clientId, 'vendaro'), { q: text.trim() }))),
    enabled,
    staleTime: 20_000,
    placeholderData: keepPreviousData,
    meta: { persist: false },
  });

/** For those who may not link: a manager decides. */
export const askForAccount = (clientId: string, body: Link): OnlineWrite<Link> => ({
  method: 'POST',
  path: clientApi(clientId, 'vendaro-ask'),
  body,
  repeat: {
    about: clientId,
    key: 'client_uuid',
    says: { client_id: clientId, changes: { vendaro: body } },
    list: async () => demandList(await crmBff('/field/client-changes'), 'mine'),
    time: 'created_at',
    by: 'me',
  },
  after: () => invalidate(CLIENT_CHANGES_KEY),
});

export const linkAccount = (clientId: string, body: Link): OnlineWrite => ({
  method: 'POST',
  path: clientApi(clientId, 'vendaro'),
  body,
  repeat: 'harmless',
  after: () =>
    invalidate(
      searchKey(clientId),
      profileKey(clientId),
      visitsOrdersKey(clientId),
      vendaroOrdersKey(clientId),
      clientSkusKey(clientId),
    ),
});

/** The names of the warehouses. */
export const useVendaroWarehouses = (enabled: boolean) =>
  useQueryRead({
    queryKey: ['field-vendaro-warehouses'],
    queryFn: async () => listOf(recordOf(await crmBff('/field/vendaro-warehouses'))['items'], textOf),
    enabled,
    staleTime: DAY_MS,
  });
