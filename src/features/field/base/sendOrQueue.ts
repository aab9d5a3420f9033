import type { OnlineWrite, SendEnd } from '@/core/feature/onlineWrite';
import { recordOf, textOf } from '@/core/feature/parse';
import { appApi } from '@/core/feature/roads';
import { captureSession } from '@/core/session/sessionSnapshot';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { activeDeps, type FieldRow, isBehindUnsent, queueFieldRow } from './fieldQueue';
import { demandSameSession } from './fieldUser';
import { pendingCreateOp } from './pendingCreateOp';

/** The answer of a change that waits in the outbox. */
export class Queued {
  constructor(readonly op: OutboxRow) {}
}
export const isQueued = (end: SendEnd | null): boolean => end?.kind === 'done' && end.answer instanceof Queued;

/**
 * The road of a change that can wait: at once, or into the outbox as the row that `rowOf` makes of it, under the same client
 * UUID. It is queued when no answer came, when it has to wait for the creation of `clientId`, or when an earlier change of
 * the same thing is unsent.
 */
export const sendOrQueue = (
  rowOf: (path: string, body: object) => Pick<FieldRow, 'entity' | 'operation' | 'payload'>,
  clientId?: string | null,
): Required<Pick<OnlineWrite, 'via' | 'canWait'>> => ({
  canWait: true,
  async via(method, path, body) {
    const row = rowOf(path, body);
    const dependsOn = activeDeps([pendingCreateOp(clientId)]);
    if (dependsOn.length === 0 && !isBehindUnsent(row)) {
      const session = captureSession();
      const outcome = await appApi(method, path, body);
      if (outcome.kind === 'ok' || outcome.status > 0) return outcome;
      demandSameSession(session);
    }
    const clientUuid = textOf(recordOf(body)['client_uuid']) ?? undefined;
    return { kind: 'ok', body: new Queued(queueFieldRow({ ...row, dependsOn, clientUuid })) };
  },
});
