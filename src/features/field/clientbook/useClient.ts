import { type QueryClient, skipToken } from '@tanstack/react-query';
import { useMemo } from 'react';

import { orElse } from '@/core/async/quietly';
import { recordOf } from '@/core/feature/parse';
import { perOwner } from '@/core/feature/perOwner';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { pathOf } from '@/core/net/paths';
import { getDb } from '@/core/storage/offlineDb';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { queryClient } from '@/core/storage/queryCache';
import { LOCAL_CLIENT } from '@/core/storage/schema';
import { isoTime, parseJson } from '@/core/storage/vault';

import { crmBff, knownClientId } from '../base/crmBff';
import { pendingCreateOp } from '../base/pendingCreateOp';
import { orOffline } from '../base/requestErrors';
import { directoryPackClient } from './clientDirectory';
import { clientKey } from './clientKeys';
import { cardToClient, type CrmClient } from './crmClient';
import { packAge, packClient } from './fieldPack';
import { type PackClient, parsePackClient, toPackClient } from './packClient';

const MOST_HINTS = 200;
const STALE_MS = 30_000;

type Hinted = 'name' | 'arabic_name' | 'client_type' | 'speciality' | 'lat' | 'lng' | 'geofence_radius_m';

/** The row of a list. */
export interface ClientHint extends Partial<
  Pick<PackClient, Hinted | 'list_status' | 'first_visit' | 'last_visit_at'>
> {
  readonly id: string;
  readonly location_verified?: boolean;
}

const hints = perOwner(() => new Map<string, PackClient>());

/** Before a client's page opens: it shows what the row knew until the card is there. */
export function hintClient({ location_verified: verified, list_status = 'mine', ...row }: ClientHint): void {
  if (hints().size > MOST_HINTS) hints().clear();
  hints().set(row.id, toPackClient({ ...row, list_status, location_status: verified ? 'verified' : null }));
}

/** What an unsent visit has kept of its client. */
function snapshotClient(clientId: string): PackClient | null {
  const sql = `SELECT data -> 'client' AS client FROM local_visits
    WHERE owner_id = ? AND ${LOCAL_CLIENT} = ? AND sync_status = 'pending' AND data ->> 'client' IS NOT NULL LIMIT 1`;
  const row = orElse(() => getDb().first<{ client: string }>(sql, [getOfflineOwner(), clientId]), null);
  return parsePackClient(recordOf(parseJson(row?.client)));
}

export const fetchClientCard = async (id: string): Promise<unknown> =>
  crmBff(pathOf('/field/my-clients', knownClientId(id)));

export async function fetchClient(id: string): Promise<CrmClient> {
  const own = packClient(id);
  // the server does not know it yet
  if (own?.pending_op_id) return cardToClient(own, { offline: true });
  return orOffline(fetchClientCard(id), cardToClient, () => {
    const kept = packClient(id) ?? snapshotClient(id) ?? directoryPackClient(id);
    return kept && cardToClient(kept, { offline: true });
  });
}

/** A record of the phone has no file, so the one that was answered last goes with it. */
async function readClient(id: string): Promise<CrmClient> {
  const client = await fetchClient(id);
  const { data: last, dataUpdatedAt } = queryClient.getQueryState<CrmClient>(clientKey(id)) ?? {};
  if (!client.offline || !last) return client;
  const { file, recent_visits, offline } = last;
  const answered = offline ? last.answered : { file, recent_visits, at: isoTime(dataUpdatedAt ?? 0) };
  return answered ? { ...client, answered } : client;
}

/** All that the phone has of a client, until there is an answer or in place of one. */
export function knownClient(id: string, { offline = false } = {}): CrmClient | undefined {
  const kept = packClient(id) ?? snapshotClient(id) ?? hints().get(id) ?? directoryPackClient(id);
  return kept ? cardToClient(kept, { offline }) : undefined;
}

/** Of a client that the server does not know yet the phone has all there is. */
const isFromPhone = ({ id, offline }: CrmClient) => offline && !pendingCreateOp(id) && packAge();

/** It has data at once for a client that the phone knows, so that a visit can start on a slow line. */
export function useClient(id: string | null | undefined) {
  const placeholderData = useMemo(() => (id ? knownClient(id) : undefined), [id]);
  const queryFn = id ? () => readClient(id) : skipToken;
  return useQueryRead({ queryKey: clientKey(id), queryFn, staleTime: STALE_MS, placeholderData }, { isFromPhone });
}

export const prefetchClientPage = (client: QueryClient, id: string): void =>
  void client.prefetchQuery({ queryKey: clientKey(id), queryFn: () => readClient(id), staleTime: STALE_MS });
