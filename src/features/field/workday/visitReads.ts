import { skipToken } from '@tanstack/react-query';

import { orElse } from '@/core/async/quietly';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { ownsVisits } from '@/core/session/roles';
import { useAuthStore } from '@/core/session/sessionStore';
import { queryClient } from '@/core/storage/queryCache';
import { useSyncStore } from '@/core/sync/syncStore';

import { useFieldUser } from '../base/fieldUser';
import { signPhotos } from '../base/hosted';
import { usePolling } from '../base/usePolling';
import type { CrmVisit } from './crmVisit';
import { listLocalVisits, type LocalVisitRow } from './localVisits';
import { type FeedFilters, fetchOpenVisit, fetchVisit, fetchVisitsFeed } from './visit/fetchVisits';
import { countRefused, fetchVisitPhotos } from './visit/photos';

type Id = string | null | undefined;
const NONE: readonly LocalVisitRow[] = [];

export const useVisit = (visitId: Id) =>
  useQueryRead({
    queryKey: ['crm-visit', visitId],
    queryFn: visitId ? () => fetchVisit(visitId) : skipToken,
    staleTime: 15_000,
  });

/** Reads one visit where there is no screen. */
export const findVisit = (visitId: string): Promise<CrmVisit> => fetchVisit(visitId);

/** The employee's open visit, or null. */
export function useOpenVisit() {
  const { id } = useFieldUser();
  const queryKey = ['crm-open-visit', id];
  const queryFn = () => fetchOpenVisit(id, queryClient.getQueryData<CrmVisit | null>(queryKey));
  return useQueryRead({ queryKey, queryFn, enabled: id !== '', staleTime: 15_000, ...usePolling(30_000) });
}

/** The visits of this phone. The server may not know them yet, or its last answer may be from before them. */
export function useLocalVisits(): readonly LocalVisitRow[] {
  const queryKey = ['local-visits-pending', useFieldUser().id];
  // whatever changes a visit makes the key stale
  const rules = { staleTime: Infinity, meta: { persist: false } };
  return useQueryRead({ queryKey, queryFn: listLocalVisits, ...rules }).data ?? NONE;
}

/** Newest first. Without `repId` a representative gets their own, anybody else what the server lets them see. */
export function useVisitsFeed(filters: FeedFilters = {}) {
  const { id } = useFieldUser();
  const owns = useAuthStore(({ user }) => ownsVisits(user?.role));
  return useQueryRead({
    queryKey: ['crm-visits-feed', id, filters, owns],
    queryFn: () => fetchVisitsFeed(owns ? { ...filters, repId: filters.repId ?? id } : filters),
    enabled: id !== '',
    staleTime: 30_000,
    ...usePolling(60_000),
  });
}

export const useVisitPhotos = (visitId: Id) =>
  useQueryRead({
    queryKey: ['crm-visit-photos', visitId],
    queryFn: visitId ? () => fetchVisitPhotos(visitId) : skipToken,
    staleTime: 30_000,
    meta: { persist: false }, // the addresses of the phone's copies may not outlast the process
  });

/** How many the server has refused: by the phone's queue, so that an open visit needs no answer for it. */
export const useRefusedPhotos = (visitId: string): number =>
  useSyncStore(({ failedCount }) => (failedCount > 0 ? orElse(() => countRefused(visitId), 0) : 0));

export const getSignedVisitPhotoUrls = (paths: readonly string[], expiresIn?: number) =>
  signPhotos('visit-photos', paths, expiresIn);
