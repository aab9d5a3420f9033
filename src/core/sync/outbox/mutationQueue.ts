import { quietly } from '@/core/async/quietly';
import { bffFetch } from '@/core/net/bff';
import { isoTime, type Vault, vault } from '@/core/storage/vault';

import type { OutboxStatus } from '../policy';
import type { JsonRecord } from '../record';
import { type createUploadQueue, FILE_UPLOAD_OP, uploadQueue, type UploadSpec } from '../uploads/uploadQueue';
import type { MutationResult } from './mutationResult';
import {
  type createOutbox,
  deleteOutbox,
  enqueueOutbox,
  getOutbox,
  type OutboxRow,
  updateOutboxFields,
} from './outbox';
import { releaseParkedOutbox } from './outboxUpkeep';
import { BFF_OUTBOX_TTL_MS, FINAL_PREFIX, NO_RESUBMIT, PARKED_RETRY_MS } from './outcome';
import { postToBff } from './postToBff';
import { comesBack, mayHaveArrived } from './retryTimes';
import type { SyncHandler } from './syncHandler';

export const BFF_MUTATION_OP = 'bff.mutation';
/** What the employee may correct and send again. */
export const RESUBMITTABLE: readonly OutboxStatus[] = ['failed', 'conflict', 'expired'];

/** An area and a verb, as in `leave.create`. The stored bootstrap lists those that the server takes. */
export type MutationType = `${string}.${string}`;

/** What a change's row keeps. */
export interface MutationPayload {
  readonly type: MutationType;
  /** Of the item as the employee saw it: the server refuses a change of anything newer. */
  readonly expected_version: number | null;
  readonly body: JsonRecord;
  /** The ids of the files are in the body. */
  readonly resolved?: boolean;
}

/** What the server gets: the same at every attempt. */
export interface MutationRequest {
  readonly client_uuid: string;
  readonly type: MutationType;
  readonly expected_version: number | null;
  readonly created_at_client: string;
  readonly payload: JsonRecord;
}

export interface NewMutation {
  readonly type: MutationType;
  readonly payload: object;
  readonly expectedVersion?: number | null;
  /** Rows that must be done first. */
  readonly dependsOn?: readonly string[];
  readonly earliestDependencyAt?: string | null;
  readonly files?: readonly UploadSpec[];
  /**
   * A change that still waits, and that this one replaces. Throws `replace_not_allowed` once it is being sent. The server
   * may have made it already and only the answer was lost, so the new one goes under its key.
   */
  readonly replaces?: string;
}

interface ResubmitOptions {
  /** Files of the old row that still belong to the change; all of them when missing. */
  readonly keepDependsOn?: readonly string[];
  readonly files?: readonly UploadSpec[];
}

type Signal = () => unknown;
type DependencyResolver = (row: OutboxRow, ownerId: string) => JsonRecord | null | Promise<JsonRecord | null>;

interface Ports extends Pick<Vault, 'getDb' | 'vaultWritable' | 'owner' | 'now'> {
  outbox: Pick<ReturnType<typeof createOutbox>, 'deleteOutbox' | 'enqueueOutbox' | 'getOutbox' | 'updateOutboxFields'>;
  releaseParkedOutbox: typeof releaseParkedOutbox;
  uploads: Pick<
    ReturnType<typeof createUploadQueue>,
    'discardUploadRows' | 'discardUploadsFor' | 'renewUpload' | 'stageAndQueueUploads'
  >;
  bffFetch: typeof bffFetch;
}

/** Times are texts of one form, so that the smaller one is the earlier one. */
const earliest = (times: readonly string[]): string | undefined => times.toSorted()[0];

/** When a change is too old to be sent. The server keeps a file without a change no longer than this either. */
export function expiryFor(createdAt: string, earliestDependencyAt?: string | null): string {
  const from = earliestDependencyAt && earliestDependencyAt < createdAt ? earliestDependencyAt : createdAt;
  return isoTime(Date.parse(from) + BFF_OUTBOX_TTL_MS);
}

/** What a screen says when a change could not be queued. */
export const errorOf = (error: unknown): 'vault_unavailable' | 'failed' =>
  error instanceof Error && error.message === 'vault_unavailable' ? 'vault_unavailable' : 'failed';

/** If not, the server may have made the change and only the answer was lost: under a new key it would make it twice. */
const wasRefused = ({ status, last_error: error }: OutboxRow): boolean =>
  status === 'conflict' || (error !== 'final:client_uuid_reused' && Boolean(error?.startsWith(FINAL_PREFIX)));

const nothing = () => undefined;

/** The employee's changes on their way to the app API. */
export function createMutationQueue({ getDb, vaultWritable, owner, now, outbox, uploads, ...ports }: Ports) {
  let notifyEnqueued: Signal = nothing;
  let requestBootstrap: Signal = nothing;
  let requestDrain: Signal = nothing;
  let resolveDependencies: DependencyResolver = () => null;

  function assertVault(): void {
    if (!vaultWritable()) throw new Error('vault_unavailable');
  }

  function insert(
    { type, payload, expectedVersion = null, files = [], ...needs }: NewMutation,
    clientUuid?: string,
  ): OutboxRow {
    const uploadRows = files.length > 0 ? uploads.stageAndQueueUploads(files) : [];
    const createdAt = isoTime(now());
    const known = needs.earliestDependencyAt ? [needs.earliestDependencyAt] : [];
    const stored: MutationPayload = { type, expected_version: expectedVersion, body: { ...payload } };
    return outbox.enqueueOutbox({
      entity: type,
      operation: BFF_MUTATION_OP,
      kind: 'bff',
      clientUuid,
      payload: stored,
      dependsOn: [...(needs.dependsOn ?? []), ...uploadRows.map(({ id }) => id)],
      createdAt,
      expiresAt: expiryFor(createdAt, earliest([...known, ...uploadRows.map((row) => row.created_at)])),
    });
  }

  /** All that `work` writes is kept, or nothing; only then is anybody told. */
  function queue(work: () => OutboxRow): OutboxRow {
    assertVault();
    const row = getDb().transaction(work);
    void quietly(notifyEnqueued);
    return row;
  }

  function waiting(rowId: string): OutboxRow {
    const row = outbox.getOutbox(rowId);
    const waits = row?.status === 'pending' || (row && comesBack(row));
    if (row?.operation !== BFF_MUTATION_OP || !waits) throw new Error('replace_not_allowed');
    return row;
  }

  function remove(row: OutboxRow): void {
    uploads.discardUploadsFor(row);
    outbox.deleteOutbox(row.id);
  }

  const bffMutationHandler: SyncHandler = async (_, { row, ownerId = owner() }) => {
    if (!ownerId) return { ok: false, error: 'no_owner' };
    let mutation = row.payload as MutationPayload;
    let body: JsonRecord | null = null;
    try {
      if (row.depends_on && !mutation.resolved) body = await resolveDependencies(row, ownerId);
    } catch (error) {
      const reason = error instanceof Error ? error.message : 'dependency_unresolved';
      return { ok: false, error: reason, permanent: true };
    }
    if (body) {
      // kept, since the server takes a second attempt for the same change only when it says the same
      mutation = { ...mutation, body, resolved: true };
      outbox.updateOutboxFields(row.id, { payload: mutation }, ownerId);
    }
    const request: MutationRequest = {
      client_uuid: row.client_uuid,
      type: mutation.type,
      expected_version: mutation.expected_version ?? null,
      created_at_client: row.created_at,
      payload: mutation.body,
    };
    const { result = null } = await postToBff<{ result: MutationResult | null }>(ports.bffFetch, '/mutations', request);
    return { ok: true, serverId: result?.id, result };
  };

  return {
    /**
     * Queues a change with its files. When it returns, all of it is on the phone and survives whatever comes. Call it
     * in the transaction that changes the phone's own rows.
     */
    enqueueMutation: (mutation: NewMutation): OutboxRow =>
      queue(() => {
        const old = mutation.replaces ? waiting(mutation.replaces) : null;
        const row = insert(mutation, old?.client_uuid);
        // the server may have the old one, and whoever deletes the new one has to know
        if (old && mayHaveArrived(old)) outbox.updateOutboxFields(row.id, { last_error: old.last_error });
        if (old) remove(old); // last, so that a file that cannot be stored leaves it as it is
        return row;
      }),
    /** Sends a corrected change in place of one that came back. */
    resubmit: (rowId: string, payload: object, expectedVersion: number | null, options?: ResubmitOptions): OutboxRow =>
      queue(() => {
        const old = outbox.getOutbox(rowId);
        if (old?.operation !== BFF_MUTATION_OP) throw new Error('resubmit_row_not_found');
        if (NO_RESUBMIT.includes(old.entity) || !RESUBMITTABLE.includes(old.status)) {
          throw new Error('resubmit_not_allowed');
        }
        const known = old.depends_on ?? [];
        const kept = [...new Set(options?.keepDependsOn ?? known)];
        if (!kept.every((id) => known.includes(id))) throw new Error('resubmit_bad_dependency');

        const needed = kept.map((id) => uploads.renewUpload(id) ?? { id, created_at: null });
        const change = {
          type: old.entity as MutationType,
          payload,
          expectedVersion,
          dependsOn: needed.map(({ id }) => id),
          earliestDependencyAt: options && earliest(needed.flatMap((row) => row.created_at ?? [])),
          files: options?.files,
        };
        const fresh = insert(change, wasRefused(old) ? undefined : old.client_uuid);
        outbox.updateOutboxFields(rowId, { status: 'superseded', superseded_by: fresh.id });
        const dropped = known.filter((id) => !kept.includes(id));
        uploads.discardUploadRows(dropped, [rowId, fresh.id]);
        return fresh;
      }),
    /** Takes a change back, unless it is being sent or was sent. */
    discard(rowId: string): void {
      const row = outbox.getOutbox(rowId);
      if (row?.kind !== 'bff' || row.status === 'done' || row.status === 'inflight') return;
      // a file goes with its change, which would otherwise arrive without it
      if (row.operation === FILE_UPLOAD_OP) return uploads.discardUploadRows([rowId], []);
      getDb().transaction(() => remove(row));
    },
    /** Tries changes again that the server did not know: all, or those that have waited long. Answers how many. */
    retryParkedMutations(all: boolean, at = now()): number {
      try {
        const released = ports.releaseParkedOutbox(all ? null : isoTime(at - PARKED_RETRY_MS));
        if (released > 0) void quietly(requestDrain);
        return released;
      } catch {
        return 0;
      }
    },
    triggerBootstrapRefetch: (): void => void quietly(requestBootstrap),
    bffMutationHandler,
    /** Told of every queued change. Null for nobody, here and below. */
    setEnqueueNotifier(notify: Signal | null): void {
      notifyEnqueued = notify ?? nothing;
    },
    setBootstrapRequester(request: Signal | null): void {
      requestBootstrap = request ?? nothing;
    },
    setDrainRequester(request: Signal | null): void {
      requestDrain = request ?? nothing;
    },
    /** Puts the ids of a change's files into its body. */
    setDependencyResolver(resolver: DependencyResolver): void {
      resolveDependencies = resolver;
    },
  };
}

export const {
  enqueueMutation,
  resubmit,
  discard,
  retryParkedMutations,
  triggerBootstrapRefetch,
  bffMutationHandler,
  setEnqueueNotifier,
  setBootstrapRequester,
  setDrainRequester,
  setDependencyResolver,
} = createMutationQueue({
  ...vault,
  outbox: { deleteOutbox, enqueueOutbox, getOutbox, updateOutboxFields },
  releaseParkedOutbox,
  uploads: uploadQueue,
  bffFetch,
});
