import type { OutboxRow } from '../outbox/outbox';
import type { OutboxStatus } from '../policy';
import { isRecord, recordOf } from '../record';
import type { NotifPrefs } from './notifPrefs';

const UNSENT: ReadonlySet<OutboxStatus> = new Set(['pending', 'inflight', 'parked']);
/** Longer than anybody waits for a bootstrap. */
const ASKING_MS = 30_000;

/**
 * Changed preferences that a bootstrap may not know of which came at `receivedAt`, the oldest first. After an offline
 * time changes go out while the bootstrap is on its way, so those that arrived shortly before it count as well. What the
 * server has refused does not.
 */
export function unknownPrefs(rows: readonly OutboxRow[], receivedAt: number): readonly NotifPrefs[] {
  const isUnknown = ({ kind, entity, status, updated_at: at }: OutboxRow) =>
    kind === 'bff' &&
    entity === 'prefs.update' &&
    (UNSENT.has(status) || (status === 'done' && Date.parse(at) > receivedAt - ASKING_MS));
  return rows
    .filter(isUnknown)
    .map(({ payload }) => recordOf(payload)['body'])
    .filter(isRecord);
}
