import { useQuery } from '@tanstack/react-query';

import { type JsonRecord, numberOf, recordOf, textOf } from '@/core/feature/parse';
import { queryClient } from '@/core/storage/queryCache';

import { clientApi, crmBff, crmPost } from '../../base/crmBff';
import { useFieldUser } from '../../base/fieldUser';
import { invalidate } from '../../base/invalidate';
import {
  APPROVER_SEARCH_KEY,
  clientAreaKey,
  clientKey,
  MY_LIST_KEY,
  NEARBY_KEY,
  profileKey,
} from '../../clientbook/clientKeys';
import { refreshFieldPack } from '../../clientbook/fieldPack';

// Repairs that need nobody's approval. They are never queued.

const fetchAllowed = async (): Promise<boolean> => recordOf(await crmBff('/field/fix-tools'))['allowed'] === true;

export function useFixTools(): boolean {
  const { id, enabled } = useFieldUser();
  const query = { queryKey: ['field-fix-tools', id], queryFn: fetchAllowed, enabled, staleTime: 43_200_000 };
  return useQuery(query, queryClient).data === true;
}

function refreshClients(...ids: readonly string[]): void {
  invalidate(...ids.flatMap((id) => [clientKey(id), profileKey(id), clientAreaKey(id)]), NEARBY_KEY, MY_LIST_KEY);
  void refreshFieldPack({ force: true });
}

export async function ownerFix(clientId: string, fix: JsonRecord): Promise<void> {
  await crmPost(clientApi(clientId, 'owner-fix'), { fix });
  refreshClients(clientId);
}

/** `keep` is the client that is left. */
export async function ownerMerge(clientId: string, otherId: string): Promise<{ keep: string; visitsMoved: number }> {
  const answer = recordOf(await crmPost(clientApi(clientId, 'owner-merge'), { other_id: otherId }));
  const keep = textOf(answer['keep']) ?? clientId;
  refreshClients(...new Set([clientId, otherId, keep]));
  invalidate(APPROVER_SEARCH_KEY);
  return { keep, visitsMoved: numberOf(answer['visits_moved']) ?? 0 };
}
