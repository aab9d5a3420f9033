import { type Collection, collectionForMutation } from '@/core/storage/collections';
import { isoTime, type Vault, vault } from '@/core/storage/vault';
import { emitVaultCounter } from '@/core/storage/vaultCounters';
import {
  type createVaultItems,
  deleteVaultItem,
  getVaultItemData,
  getVaultItemVersion,
  markCollectionMutated,
  upsertVaultItems,
} from '@/core/storage/vaultItems';

import { isRecord, type JsonRecord, recordOf } from '../record';

/** The changed item as the server has it now. */
export interface MutationResult {
  readonly id: string;
  readonly version: number;
  readonly data: unknown;
  readonly status: string | null;
}

/** The answer to a change has only some of an item's fields. */
export function mergeMutationData(before: unknown, after: unknown, status: unknown): JsonRecord {
  const [old, next] = [recordOf(before), recordOf(after)];
  const details = [old['detail'], next['detail']];
  const detail = details.every(isRecord) ? { detail: { ...details[0], ...details[1] } } : {};
  return { ...old, ...next, ...detail, status };
}

/** Which item a change is about. */
function itemOf(body: JsonRecord): unknown {
  const ref = body['entity_ref'];
  const refId = typeof ref === 'string' ? ref.slice(ref.indexOf(':') + 1) : null;
  return body['leave_id'] ?? body['id'] ?? body['post_id'] ?? body['flag_id'] ?? refId;
}

interface Ports extends Pick<Vault, 'now'> {
  items: Pick<
    ReturnType<typeof createVaultItems>,
    'deleteVaultItem' | 'getVaultItemData' | 'getVaultItemVersion' | 'markCollectionMutated' | 'upsertVaultItems'
  >;
}

/** What the server's answer to a change means for its collections on the phone. */
export function createMutationResults({ now, items }: Ports) {
  function store(collection: Collection, { id, version, data, status }: MutationResult, ownerId: string | null): void {
    // a change that is sent again gets its first answer, and no pull would bring the newer item a second time
    if (items.getVaultItemVersion(collection, id, ownerId) > version) return;
    const merged = mergeMutationData(items.getVaultItemData(collection, id, ownerId), data, status);
    items.upsertVaultItems(collection, [{ id, version, updated_at: isoTime(now()), data: merged }], ownerId);
    items.markCollectionMutated(collection);
  }

  return {
    /** `result` is what `bffMutationHandler` gave. */
    applyMutationResult(type: string, result: unknown, ownerId: string | null): void {
      const collection = collectionForMutation(type);
      const item = recordOf(result) as Partial<MutationResult>;
      if (collection && item.id) store(collection, item as MutationResult, ownerId);
    },
    /** The server has no such item any more. */
    removeLocalEntityFor(type: string, body: unknown): void {
      const collection = collectionForMutation(type);
      const id = itemOf(recordOf(body));
      if (collection && typeof id === 'string' && id) items.deleteVaultItem(collection, id);
    },
  };
}

export const { applyMutationResult, removeLocalEntityFor } = createMutationResults({
  ...vault,
  items: { deleteVaultItem, getVaultItemData, getVaultItemVersion, markCollectionMutated, upsertVaultItems },
});

/** Two changes under one key: the server has kept the first. */
export const noteClientUuidReused = (): void => emitVaultCounter('client_uuid_reused');
