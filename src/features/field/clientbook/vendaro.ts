import { keepPreviousData, skipToken, useMutation, useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { listOf, recordOf, textOf } from '@/core/feature/parse';
import { createSendKey } from '@/core/feature/sendKey';
import { DAY_MS } from '@/core/format/days';
import { withQuery } from '@/core/net/paths';
import { queryClient } from '@/core/storage/queryCache';

import { clientApi, crmBff, crmPost } from '../base/crmBff';
import { invalidate } from '../base/invalidate';
import { CLIENT_CHANGES_KEY, profileKey, visitsOrdersKey } from './clientKeys';

// A client's account in the ordering channel, and what was ordered there. The screens read the answers' members.

interface Link {
  /** The account's `pharmacy_key`. */
  readonly key: string;
  readonly on: boolean;
}

const searchKey = (clientId: string) => ['field-vendaro-search', clientId];

export const useVisitsOrders = (clientId: string | null | undefined, brand: string | null = null) =>
  useQuery(
    {
      queryKey: [...visitsOrdersKey(clientId), brand],
      queryFn: clientId
        ? async () => recordOf(await crmBff(withQuery(clientApi(clientId, 'visits-orders'), { brand })))
        : skipToken,
      staleTime: 60_000,
      placeholderData: keepPreviousData,
    },
    queryClient,
  );

export const useVendaroSearch = (clientId: string, text: string, enabled: boolean) =>
  useQuery(
    {
      queryKey: [...searchKey(clientId), text.trim()],
      queryFn: async () => recordOf(await crmBff(withQuery(clientApi(clientId, 'vendaro'), { q: text.trim() }))),
      enabled,
      staleTime: 20_000,
      placeholderData: keepPreviousData,
      meta: { persist: false },
    },
    queryClient,
  );

/** For those who may not link: a manager decides. Asking again after a lost answer is the same request. */
export function useVendaroAsk(clientId: string) {
  const [keys] = useState(() => createSendKey());
  return useMutation(
    {
      async mutationFn({ key, on }: Link) {
        const body = { pharmacy_key: key, on };
        return crmPost(clientApi(clientId, 'vendaro-ask'), { ...body, client_uuid: keys.keyFor(body) });
      },
      onSuccess() {
        keys.done();
        invalidate(CLIENT_CHANGES_KEY);
      },
    },
    queryClient,
  );
}

export const useVendaroLink = (clientId: string) =>
  useMutation(
    {
      mutationFn: async ({ key, on }: Link) => crmPost(clientApi(clientId, 'vendaro'), { pharmacy_key: key, on }),
      onSuccess: () => invalidate(searchKey(clientId), profileKey(clientId), visitsOrdersKey(clientId)),
    },
    queryClient,
  );

/** Their names. */
export const useVendaroWarehouses = (enabled: boolean) =>
  useQuery(
    {
      queryKey: ['field-vendaro-warehouses'],
      queryFn: async () => listOf(recordOf(await crmBff('/field/vendaro-warehouses'))['items'], textOf),
      enabled,
      staleTime: DAY_MS,
    },
    queryClient,
  );
