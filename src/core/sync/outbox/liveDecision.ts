/*
 * Searches the outbox rows it is given for an unsent approval decision, so the answer is only as
 * fresh as those rows.
 */
import type { OutboxStatus } from '../policy';
import type { OutboxRow } from './outbox';

/**
 * A `done` or `failed` row no longer counts.
 */
const ON_ITS_WAY: ReadonlySet<OutboxStatus> = new Set(['pending', 'inflight', 'parked']);

function decidedRef(payload: unknown): unknown {
  // Destructuring a null payload would throw; with no body the result is undefined, which matches
  // no `entityRef`.
  const { body } = (payload ?? {}) as { body?: { entity_ref?: unknown } | null };
  return body?.entity_ref;
}

/** Whether a decision on the item still has to reach the server. */
export const liveDecisionIn = (
  rows: readonly Pick<OutboxRow, 'entity' | 'status' | 'payload'>[],
  entityRef: string,
): boolean =>
  rows.some(
    ({ entity, status, payload }) =>
      entity === 'approval.decide' && ON_ITS_WAY.has(status) && decidedRef(payload) === entityRef,
  );
