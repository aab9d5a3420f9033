import { hasLiveIn } from '@/core/feature/writePorts';
import { errorOf, type MutationType, RESUBMITTABLE } from '@/core/sync/outbox/mutationQueue';
import type { OutboxStatus } from '@/core/sync/policy';
import type { UploadSpec } from '@/core/sync/uploads/uploadQueue';

import type { OutboxPorts } from '../servicesEnv';
import { cancelOf } from './localRequests';

type SendError = 'busy' | 'not_editable' | 'failed' | 'vault_unavailable' | 'invalid';
export type SendResult =
  | { readonly ok: true; readonly rowId: string }
  | { readonly ok: false; readonly error: SendError };

const refuse = (error: SendError): SendResult => ({ ok: false, error });

/** Takes back a request that still waits for a decision. `expectedVersion`: as the employee saw it. */
export function withdraw(
  ports: Pick<OutboxPorts, 'enqueue' | 'outbox' | 'drainSoon'>,
  requestId: string,
  expectedVersion: number,
  type = 'leave',
): SendResult {
  const cancel = cancelOf(type);
  if (!cancel) return refuse('failed');
  try {
    if (hasLiveIn(ports.outbox(), cancel.type, cancel.key, requestId)) return refuse('busy');
    const { id } = ports.enqueue({ type: cancel.type, payload: { [cancel.key]: requestId }, expectedVersion });
    ports.drainSoon();
    return { ok: true, rowId: id };
  } catch (error) {
    return refuse(errorOf(error));
  }
}

/** Deletes a request that the server does not have. Answers whether it is gone: one that is being sent stays. */
export function discardLocal(ports: Pick<OutboxPorts, 'discard' | 'statusOf'>, rowId: string): boolean {
  ports.discard(rowId);
  return ports.statusOf(rowId) === null;
}

export const canEdit = (status: OutboxStatus): boolean => status === 'pending' || RESUBMITTABLE.includes(status);

/** What a form sends. */
export interface OutgoingRequest {
  readonly type: MutationType;
  readonly payload: object;
  readonly files?: readonly UploadSpec[];
  /** Uploads of the edited row that still belong to the request. */
  readonly keepDependsOn?: readonly string[];
}

/** The change on the phone that a form corrects, as it was when the form opened. */
export interface EditTarget {
  readonly rowId: string;
  readonly status: OutboxStatus;
}

/** Sends the request of one form, once: a double tap finds it closed. */
export function createSender(
  ports: Pick<OutboxPorts, 'enqueue' | 'resubmit' | 'statusOf' | 'drainSoon'>,
  onSent: (rowId: string) => void = () => undefined,
) {
  let sent = false;

  function store({ type, payload, files, keepDependsOn = [] }: OutgoingRequest, edit: EditTarget | null) {
    const change = { type, payload, files, expectedVersion: null };
    if (!edit) return ports.enqueue(change);
    const status = ports.statusOf(edit.rowId) ?? edit.status;
    if (RESUBMITTABLE.includes(status)) return ports.resubmit(edit.rowId, payload, null, { keepDependsOn, files });
    if (status !== 'pending') return null;
    // in one go, so that the old request is there until the new one is. It may wait again only since the form was opened
    return ports.enqueue({ ...change, dependsOn: keepDependsOn, replaces: edit.rowId });
  }

  return {
    get sent(): boolean {
      return sent;
    },
    send(request: OutgoingRequest, edit: EditTarget | null = null): SendResult {
      if (sent) return refuse('busy');
      sent = true;
      try {
        const row = store(request, edit);
        if (row) {
          ports.drainSoon();
          onSent(row.id);
          return { ok: true, rowId: row.id };
        }
        sent = false;
        return refuse('not_editable');
      } catch (error) {
        sent = false;
        return refuse(errorOf(error));
      }
    },
  };
}

export type Sender = ReturnType<typeof createSender>;
