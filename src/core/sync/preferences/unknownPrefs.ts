import type { OutboxRow } from '../outbox/outbox';
import { comesBack } from '../outbox/retryTimes';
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
  const isUnknown = (row: OutboxRow) =>
    row.kind === 'bff' &&
    row.entity === 'prefs.update' &&
    (UNSENT.has(row.status) ||
      comesBack(row) ||
      (row.status === 'done' && Date.parse(row.updated_at) > receivedAt - ASKING_MS));
  return rows
    .filter(isUnknown)
    .map(({ payload }) => recordOf(payload)['body'])
    .filter(isRecord);
}

interface SentPrefs {
  readonly employee: string | null;
  readonly at: number;
  readonly prefs: NotifPrefs;
}

let sent: readonly SentPrefs[] = [];

/** A change has gone out past the outbox, as in the first minutes after a sign-in. */
export function noteSentPrefs(change: SentPrefs): void {
  sent = [...sent.filter(({ at }) => at > change.at - ASKING_MS), change];
}

/** The same for these: a bootstrap that was asked for before them would undo them. */
export const unknownSentPrefs = (employee: string | null, receivedAt: number): readonly NotifPrefs[] =>
  sent.filter((each) => each.employee === employee && each.at > receivedAt - ASKING_MS).map(({ prefs }) => prefs);
