import { queryOptions } from '@tanstack/react-query';

import type { OnlineWrite } from '@/core/feature/onlineWrite';
import {
  type JsonRecord,
  listOf,
  membersOf,
  numberOf,
  recordOf,
  recordsOf,
  textOf,
  textOrEmpty,
} from '@/core/feature/parse';
import { demandList } from '@/core/feature/repeat';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { pathOf } from '@/core/net/paths';
import { queryClient } from '@/core/storage/queryCache';
import { newUuid } from '@/core/sync/outbox/outbox';

import { clientApi, crmBff } from '../base/crmBff';
import { useFieldUser } from '../base/fieldUser';
import { invalidate } from '../base/invalidate';
import { itemsOf } from '../base/itemsOf';
import { isNetworkError } from '../base/requestErrors';
import { AREA_REQUESTS_KEY, AREAS_KEY, clientAreaKey, clientKey, NEARBY_KEY } from './clientKeys';
import { postOrQueue } from './sending/postOrQueue';

/** A quarter of a town. */
export interface FieldArea {
  readonly id: number;
  readonly ar: string;
  readonly en: string;
  readonly province: string;
  /** How many clients the server counts there. */
  readonly n?: number | null;
}

function areaOf(area: JsonRecord): FieldArea | null {
  const id = numberOf(area['id']);
  const names = membersOf(area, textOrEmpty, ['ar', 'en', 'province']);
  return id === null ? null : { id, ...names, n: numberOf(area['n']) };
}

function requestOf(request: JsonRecord) {
  const id = textOf(request['id']) ?? numberOf(request['id']);
  const names = ['province', 'name', 'client_id', 'client_name', 'requester', 'status', 'created_at'] as const;
  return id === null ? null : { id: String(id), ...membersOf(request, textOf, names) };
}
export type AreaRequest = NonNullable<ReturnType<typeof requestOf>>;

export interface FieldAreas {
  readonly home_province: string | null;
  readonly provinces?: readonly string[];
  readonly areas: readonly FieldArea[];
  readonly my_requests: readonly AreaRequest[];
}

export async function fetchAreas(): Promise<FieldAreas> {
  const { home_province: home, provinces, areas, my_requests: requests } = recordOf(await crmBff('/field/areas'));
  return {
    home_province: textOf(home),
    ...(Array.isArray(provinces) ? { provinces: listOf(provinces, textOf) } : null),
    areas: recordsOf(areas, areaOf),
    my_requests: recordsOf(requests, requestOf),
  };
}

export const areasQuery = (userId: string) =>
  queryOptions({ queryKey: [...AREAS_KEY, userId], queryFn: fetchAreas, staleTime: 21_600_000 });

export function useAreas() {
  const { id, enabled } = useFieldUser();
  return useQueryRead({ ...areasQuery(id), enabled });
}

export const setClientArea = ({ clientId, area }: { readonly clientId: string; readonly area: FieldArea }) =>
  postOrQueue(
    'client_area',
    {
      path: clientApi(clientId, 'area'),
      body: { area_id: area.id },
      repeat: 'harmless',
      along: { client_uuid: newUuid() },
      after({ kind }) {
        if (kind === 'done')
          queryClient.setQueryData(clientAreaKey(clientId), { area_id: area.id, area_ar: area.ar, area_en: area.en });
        invalidate(clientKey(clientId), NEARBY_KEY);
      },
    },
    clientId,
  );

interface WantedArea {
  readonly province: string;
  readonly name: string;
  readonly clientId?: string | null;
}

/** It may be answered with an area that there is: `existingArea`. */
export const requestArea = ({ province, name, clientId }: WantedArea) =>
  postOrQueue(
    'area_request',
    {
      path: '/field/area-requests',
      body: { province, name: name.trim(), ...(clientId ? { client_id: clientId } : null) },
      repeat: {
        about: clientId ?? province,
        key: 'client_uuid',
        says: { province, name: name.trim(), client_id: clientId },
        list: async () => demandList(await crmBff('/field/areas'), 'my_requests'),
        time: 'created_at',
        by: 'me',
      },
      after: () => invalidate(AREAS_KEY, AREA_REQUESTS_KEY),
    },
    clientId,
  );
export const existingArea = (answer: unknown): FieldArea | null => areaOf(recordOf(recordOf(answer)['existing']));

/** Whoever may not decide them is refused, and sees none. */
const fetchAreaRequests = (): Promise<AreaRequest[]> =>
  crmBff('/field/area-requests').then(
    (body) => itemsOf(body, requestOf),
    (error: unknown) => {
      if (isNetworkError(error)) throw error;
      return [];
    },
  );

export function usePendingAreaRequests() {
  const { id, enabled } = useFieldUser();
  const queryKey = [...AREA_REQUESTS_KEY, id];
  return useQueryRead({ queryKey, queryFn: fetchAreaRequests, enabled, staleTime: 60_000 });
}

export const decideAreaRequest = (id: string, decision: JsonRecord): OnlineWrite => ({
  method: 'POST',
  path: pathOf('/field/area-requests', id, 'decide'),
  body: decision,
  repeat: 'harmless',
  after: () => invalidate(AREA_REQUESTS_KEY, AREAS_KEY, NEARBY_KEY),
});
