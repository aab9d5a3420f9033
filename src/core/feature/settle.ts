import { parseJson } from '@/core/storage/vault';
import { getOutbox, type OutboxRow } from '@/core/sync/outbox/outbox';
import { comesBack, mayHaveArrived } from '@/core/sync/outbox/retryTimes';
import type { InvalidField } from '@/core/sync/pull/readState';
import { useSyncStore } from '@/core/sync/syncStore';
import { type Clock, clock } from '@/platform/clock/clock';

import { type JsonRecord, recordOf, textOf } from './parse';
import type { QueuedRow } from './queued';
import { errorCode, parseFieldErrors } from './refusal';

export type Settled =
  /** `data`: the item as the server has it now; of a row with a handler of its own, what that gave. */
  | { readonly kind: 'done'; readonly id: string | null; readonly data: unknown }
  /** The code "gone": the row was taken back, or went with the employee's data. */
  | {
      readonly kind: 'refused';
      readonly code: string;
      readonly fields: readonly InvalidField[];
      readonly details: JsonRecord;
    }
  | { readonly kind: 'queued' };

/**
 * What an employee is told of a queued change. `unsure`: it may have arrived, and goes again by itself. `filed_earlier`: it
 * was corrected after a lost answer, and the office has the first version.
 */
export type Told = 'waiting' | 'unsure' | 'refused' | 'filed_earlier';

/** Of a row that has not been sent. */
export function toldOf(row: QueuedRow): Told {
  if (row.status === 'failed' || row.status === 'conflict' || row.status === 'expired')
    return errorCode(row.last_error) === 'client_uuid_reused' ? 'filed_earlier' : 'refused';
  return mayHaveArrived(row) ? 'unsure' : 'waiting';
}

export interface SettleOptions {
  readonly pollMs?: number;
  readonly budgetMs?: number;
  /** Waits out the time also without a network. */
  readonly patient?: boolean;
}

interface Ports {
  getOutbox(rowId: string): OutboxRow | null;
  isOnline(): boolean;
  clock: Pick<Clock, 'after'>;
}

const QUEUED: Settled = { kind: 'queued' };

const refused = (code: string, details?: unknown): Settled => ({
  kind: 'refused',
  code,
  fields: parseFieldErrors(details),
  details: recordOf(details),
});

/** Null while the row is on its way. */
function endOf(row: OutboxRow | null): Settled | null {
  if (!row) return refused('gone');
  if (row.status === 'pending' || row.status === 'inflight') return null;
  if (row.status === 'parked' || comesBack(row)) return QUEUED;
  if (row.status === 'done') {
    const result = parseJson(row.result_json) ?? null;
    const { id, data = null } = recordOf(result);
    return { kind: 'done', id: textOf(id) ?? textOf(result), data: row.kind === 'bff' ? data : result };
  }
  const code = row.status === 'expired' ? null : errorCode(row.last_error);
  return refused(code ?? row.status, parseJson(row.conflict_json));
}

export function createSettle(ports: Ports) {
  function look(rowId: string): Settled | null {
    const row = ports.getOutbox(rowId);
    return row?.status === 'superseded' && row.superseded_by ? look(row.superseded_by) : endOf(row);
  }

  /** Waits a little for what the server makes of a queued change. It only reads: a refused row is the caller's to discard. */
  return async function settle(
    rowId: string,
    { pollMs = 250, budgetMs = 8000, patient = false }: SettleOptions = {},
  ): Promise<Settled> {
    for (let waited = 0; ; waited += pollMs) {
      try {
        const end = look(rowId);
        if (end) return end;
      } catch {
        return QUEUED; // the vault is closed, and the row safe in it
      }
      if (waited >= budgetMs || !(patient || ports.isOnline())) return QUEUED;
      await new Promise<void>((resolve) => void ports.clock.after(pollMs, resolve));
    }
  };
}

export const settle = createSettle({ getOutbox, isOnline: () => useSyncStore.getState().isOnline, clock });
