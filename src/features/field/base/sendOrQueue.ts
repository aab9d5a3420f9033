import { captureSession } from '@/core/session/sessionSnapshot';
import type { OutboxRow } from '@/core/sync/outbox/outbox';

import { activeDeps, type FieldRow, isBehindUnsent, queueFieldRow } from './fieldQueue';
import { demandSameSession } from './fieldUser';
import { pendingCreateOp } from './pendingCreateOp';
import { isNetworkError } from './requestErrors';

export type SentOrQueued =
  | { readonly sent: true; readonly body: unknown }
  | { readonly sent: false; readonly op: OutboxRow };

/**
 * Sends a change at once, or queues `row`, which must say the same: when no answer came, when it has to wait for
 * another row or for the creation of `clientId`, or when an earlier change of the same thing is still unsent. A refusal
 * is thrown.
 */
export async function sendOrQueue(
  direct: () => Promise<unknown>,
  { clientId, ...row }: FieldRow & { readonly clientId?: string | null },
): Promise<SentOrQueued> {
  const dependsOn = [...new Set(activeDeps([...(row.dependsOn ?? []), pendingCreateOp(clientId)]))];
  if (dependsOn.length === 0 && !isBehindUnsent(row)) {
    const session = captureSession();
    try {
      return { sent: true, body: await direct() };
    } catch (error) {
      if (!isNetworkError(error)) throw error;
      demandSameSession(session);
    }
  }
  return { sent: false, op: queueFieldRow({ ...row, dependsOn }) };
}
