import { type JsonRecord, recordOf, textOf } from '@/core/feature/parse';
import { listQueued, type QueuedRow } from '@/core/feature/queued';
import { isLive } from '@/core/feature/writePorts';
import { isCrmWorkAllowed } from '@/core/session/entitlements';
import { enqueueOutbox, type OutboxRow } from '@/core/sync/outbox/outbox';
import type { SyncHandlerResult } from '@/core/sync/outbox/syncHandler';
import { registerSyncHandler, scheduleDrain, setRowFilter } from '@/core/sync/syncEngine';

type SubjectOf = (payload: JsonRecord) => string | null;

/** The request that ends a day names none, so it must never be passed by the next day's start. */
const theDay: SubjectOf = () => 'shift';
const thePlan: SubjectOf = () => 'planned_visit';
const itsOwn: SubjectOf = () => null;
const ofClient =
  (what: string): SubjectOf =>
  ({ clientId }) =>
    `${what}:${textOf(clientId)}`;

/** The field's operations, and what a row is about: rows about one thing keep their order. Null: its client UUID. */
const SUBJECTS = {
  crm_start_shift: theDay,
  crm_end_shift: theDay,
  crm_submit_visit_bundle: itsOwn,
  crm_cancel_visit: itsOwn,
  crm_attach_visit_photo: itsOwn,
  upload_file: itsOwn,
  attach_audio: itsOwn,
  transcribe_note: itsOwn,
  planned_visit_upsert: thePlan,
  planned_visit_patch: thePlan,
  planned_visit_delete: thePlan,
  planned_visit_done_by_client: thePlan,
  upsert_adoption: ofClient('adoption'),
  crm_reminder_set: ofClient('reminder'),
  crm_client_change_photo: itsOwn,
  crm_client_change: itsOwn,
  crm_bff_post: ({ path }) => textOf(path),
  crm_client_create: itsOwn,
  flag_client: itsOwn,
  crm_task_done: itsOwn,
} satisfies Record<string, SubjectOf>;

export type CrmOperation = keyof typeof SUBJECTS;

const isCrmOperation = (operation: string): operation is CrmOperation => Object.hasOwn(SUBJECTS, operation);

const subjectOf = ({ operation, payload }: { operation: string; payload: unknown }): string | null =>
  isCrmOperation(operation) ? SUBJECTS[operation](recordOf(payload)) : null;

export interface FieldRow {
  readonly entity: string;
  readonly operation: CrmOperation;
  readonly payload: unknown;
  readonly clientUuid?: string;
  /** Missing ones are dropped. A file that the handler names comes first. */
  readonly dependsOn?: readonly (string | null | undefined)[];
}

export const activeDeps = (ids: FieldRow['dependsOn'] = []): string[] => ids.flatMap((id) => id || []);

/** Queues the row and asks for it to be sent. The sending begins after the caller's transaction. */
export function queueFieldRow({ dependsOn, ...row }: FieldRow): OutboxRow {
  const queued = enqueueOutbox({ ...row, dependsOn: activeDeps(dependsOn) });
  scheduleDrain(0);
  return queued;
}

/** Whether the row is still to go, and will without anybody's help. */
export const isUnsent = ({ status }: QueuedRow): boolean => isLive(status);

/** Whether an earlier row about the same thing is still to go, and would undo this one if it were sent at once. */
export function isBehindUnsent(row: Pick<FieldRow, 'operation' | 'payload'>): boolean {
  const subject = subjectOf(row);
  return subject !== null && listQueued().some((other) => isUnsent(other) && subjectOf(other) === subject);
}

/** Local rows are written for `ownerId`, never for whoever is signed in when the answer comes. */
export type FieldHandler = (
  payload: JsonRecord,
  about: { readonly row: OutboxRow; readonly ownerId: string },
) => Promise<SyncHandlerResult>;

export const refusedForGood = (error: string): SyncHandlerResult => ({ ok: false, error, permanent: true });

/** Says how the operations are sent: in `install`, before anything is. */
export function registerFieldHandlers(handlers: Partial<Record<CrmOperation, FieldHandler>>): void {
  for (const [operation, send] of Object.entries(handlers)) {
    registerSyncHandler(
      operation,
      async (payload, { row, ownerId }) =>
        ownerId ? send(recordOf(payload), { row, ownerId }) : { ok: false, error: 'not_authenticated' },
      { subjectOf: (row) => subjectOf(row) ?? row.client_uuid, isFile: operation === 'upload_file' },
    );
  }
}

/** While the employee has no right to field work its rows wait: the server would refuse each of them. */
export const applyCrmOutboxState = (): void =>
  setRowFilter(({ operation }) => !isCrmOperation(operation) || isCrmWorkAllowed());
