import { isNoAnswer } from '@/core/net/NoAnswerError';
import { messageOf } from '@/core/report/errorText';
import { reportError } from '@/core/report/report';
import { isoTime, type Vault } from '@/core/storage/vault';

import type { OutboxStatus } from '../policy';
import { classifyError } from './classifyError';
import { BFF_MUTATION_OP, type MutationPayload } from './mutationQueue';
import type { applyMutationResult, noteClientUuidReused, removeLocalEntityFor } from './mutationResult';
import type { createOutbox, OutboxRow } from './outbox';
import {
  BFF_OUTBOX_TTL_MS,
  type BffOutcome,
  classifyBffOutcome,
  FINAL_PREFIX,
  PARKED_PREFIX,
  TRANSIENT_PREFIX,
} from './outcome';
import { MAX_ATTEMPTS } from './retryTimes';
import type { SyncHandler } from './syncHandler';

/** What came of sending a row. */
export type RowOutcome = BffOutcome | { readonly action: 'done'; readonly result: unknown };

/** A module that is switched off for an employee is seldom back within minutes. */
const PAUSED_ROW_MS = 3_600_000;

const ACTION = { network: 'offline', transient: 'transient', permanent: 'fail' } as const;

/** Neither of a server nor one of our own codes: a slip in the handler, of which nobody else would hear. */
const isSlip = (error: unknown): boolean =>
  !isNoAnswer(error) && !('status' in Object(error)) && !/^\w+$/.test(messageOf(error));

/** Sends a row. Never fails. */
export async function outcomeOf(
  handler: SyncHandler,
  row: OutboxRow,
  ownerId: string,
  now: () => number,
): Promise<RowOutcome> {
  try {
    const answer = await handler(row.payload, { row, ownerId });
    if (answer.ok) return { action: 'done', result: answer.result ?? answer.serverId ?? null };
    return { action: answer.permanent ? 'fail' : 'transient', error: answer.error };
  } catch (error) {
    if (row.attempt_count === 0 && isSlip(error)) reportError(error, { where: `outbox ${row.operation}` });
    if (row.kind === 'bff') return classifyBffOutcome(row.entity, error, now());
    const { cls, message } = classifyError(error);
    return { action: ACTION[cls], error: message };
  }
}

type Changes = Parameters<ReturnType<typeof createOutbox>['updateOutboxFields']>[1] & { readonly status: OutboxStatus };

/** What the row says afterwards; null when its turn has only been put off. */
function changesFor(outcome: RowOutcome, { kind, attempt_count: attempts }: OutboxRow, now: number): Changes | null {
  const code = (prefix: string, error: string) => (kind === 'bff' ? prefix + error : error);
  switch (outcome.action) {
    case 'done':
      return { status: 'done', last_error: null, result_json: JSON.stringify(outcome.result) };
    case 'transient': {
      const status = attempts + 1 < MAX_ATTEMPTS ? 'pending' : 'failed';
      return { status, incrementAttempt: true, last_error: code(TRANSIENT_PREFIX, outcome.error) };
    }
    case 'conflict': {
      const conflict = JSON.stringify(outcome.conflict);
      return { status: 'conflict', last_error: code(FINAL_PREFIX, outcome.error), conflict_json: conflict };
    }
    case 'fail': {
      const details = JSON.stringify(outcome.details);
      return { status: 'failed', last_error: code(FINAL_PREFIX, outcome.error), conflict_json: details };
    }
    case 'park':
      return { status: 'parked', last_error: code(PARKED_PREFIX, outcome.error), next_attempt_at: null };
    case 'retry_at': // at the latest when the row has expired
      return { status: 'pending', next_attempt_at: isoTime(Math.min(outcome.at, now + BFF_OUTBOX_TTL_MS)) };
    case 'pause_row':
      return { status: 'pending', next_attempt_at: isoTime(now + PAUSED_ROW_MS) };
    default:
      return null;
  }
}

export interface RecorderPorts extends Pick<Vault, 'getDb' | 'now'> {
  outbox: Pick<ReturnType<typeof createOutbox>, 'unclaimOutbox' | 'updateOutboxFields'>;
  applyMutationResult: typeof applyMutationResult;
  removeLocalEntityFor: typeof removeLocalEntityFor;
  noteClientUuidReused: typeof noteClientUuidReused;
  triggerBootstrapRefetch(): void;
}

/** Writes down what came of a row, and what that means for the phone's own data. */
export function createOutcomeRecorder({ getDb, now, outbox, ...ports }: RecorderPorts) {
  function spread(outcome: RowOutcome, { operation, entity, payload }: OutboxRow, ownerId: string): void {
    if (outcome.action === 'done' && operation === BFF_MUTATION_OP) {
      ports.applyMutationResult(entity, outcome.result, ownerId);
    }
    if (outcome.action !== 'fail') return;
    if (outcome.removeLocal) ports.removeLocalEntityFor(entity, (payload as Partial<MutationPayload> | null)?.body);
    if (outcome.breadcrumb === 'client_uuid_reused') ports.noteClientUuidReused();
    if (outcome.refetchBootstrap) ports.triggerBootstrapRefetch();
  }

  /** `ifDone` writes in the same commit as a success. */
  return function recordOutcome(
    row: OutboxRow,
    outcome: RowOutcome,
    ownerId: string,
    ifDone?: () => void,
  ): OutboxStatus {
    const changes = changesFor(outcome, row, now());
    if (!changes) {
      const isUnsure = outcome.action === 'offline';
      outbox.unclaimOutbox(row.id, ownerId, isUnsure ? TRANSIENT_PREFIX + outcome.error : null);
      return 'pending';
    }
    getDb().transaction(() => {
      outbox.updateOutboxFields(row.id, changes, ownerId);
      try {
        spread(outcome, row, ownerId);
      } catch (error) {
        // the next pull brings it; a row that the server has must not be sent again for this
        console.warn('[sync-engine] answer not merged:', messageOf(error));
      }
      if (changes.status === 'done') ifDone?.();
    });
    return changes.status;
  };
}
