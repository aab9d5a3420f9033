import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { type JsonRecord, recordOf, textOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';

import { clientApi, crmBff } from '../../base/crmBff';
import { useFieldUser } from '../../base/fieldUser';
import { invalidate } from '../../base/invalidate';
import { errStatus } from '../../base/requestErrors';
import {
  APPROVER_SEARCH_KEY,
  clientAreaKey,
  clientKey,
  MY_LIST_KEY,
  NEARBY_KEY,
  profileKey,
} from '../../clientbook/clientKeys';
import { refreshFieldPack } from '../../clientbook/fieldPack';
import { fetchClientCard } from '../../clientbook/useClient';

// Repairs that need nobody's approval. They are never queued.

const fetchAllowed = async (): Promise<boolean> => recordOf(await crmBff('/field/fix-tools'))['allowed'] === true;

export function useFixTools(): boolean {
  const { id, enabled } = useFieldUser();
  const query = { queryKey: ['field-fix-tools', id], queryFn: fetchAllowed, enabled, staleTime: 43_200_000 };
  return useQueryRead(query).data === true;
}

function refreshClients(...ids: readonly string[]): void {
  invalidate(...ids.flatMap((id) => [clientKey(id), profileKey(id), clientAreaKey(id)]), NEARBY_KEY, MY_LIST_KEY);
  void refreshFieldPack({ force: true });
}

export const ownerFix = (clientId: string, fix: JsonRecord): OnlineWrite => ({
  method: 'POST',
  path: clientApi(clientId, 'owner-fix'),
  body: { fix },
  repeat: 'harmless',
  after: () => refreshClients(clientId),
});

/** The client that an id leads to, after a merge the one that is left; null when it leads nowhere. */
const clientNow = (id: string): Promise<string | null> =>
  fetchClientCard(id).then(
    (card) => textOf(recordOf(card)['id']),
    (error: unknown) => {
      if (errStatus(error) === 404) return null;
      throw error;
    },
  );

/** Answers `keep`, the client that is left, and `visits_moved`. A second time the two would be one already. */
export const ownerMerge = (clientId: string, otherId: string): OnlineWrite<{ readonly other_id: string }> => ({
  method: 'POST',
  path: clientApi(clientId, 'owner-merge'),
  body: { other_id: otherId },
  repeat: {
    about: clientId,
    says: { other_id: otherId },
    async list(_, { other_id: other }) {
      const [here, there] = await Promise.all([clientNow(clientId), clientNow(String(other))]);
      return here !== null && there !== null && here !== there ? [] : [{ other_id: other, keep: here ?? there }];
    },
    isOnly: true,
  },
  after(end) {
    const { keep } = recordOf(end.kind === 'done' ? end.answer : null);
    refreshClients(...new Set([clientId, otherId, textOf(keep) ?? clientId]));
    invalidate(APPROVER_SEARCH_KEY);
  },
});
