import type { z } from 'zod';

import { parseWith } from '@/core/feature/schema';
import { isoTime } from '@/core/storage/vault';
import type { InvalidField } from '@/core/sync/pull/readState';
import { clock } from '@/platform/clock/clock';

import {
  type AnswerResult,
  AnswerResultSchema,
  type AnswerValue,
  type FinishResult,
  FinishResultSchema,
} from '../../data/results';
import { send, type TrainingOutbox } from '../../data/send';

interface Failed {
  readonly kind: 'failed';
  readonly code: string;
  readonly fields: readonly InvalidField[];
}
/** The row waits in the queue, and the server scores it later. */
interface Queued {
  readonly kind: 'queued';
}
export type AnswerOutcome = { readonly kind: 'scored'; readonly result: AnswerResult } | Queued | Failed;
export type FinishOutcome = { readonly kind: 'done'; readonly result: FinishResult } | Queued | Failed;

/** Of a question that this version cannot show, and that was passed over. */
const SKIPPED_UNSUPPORTED = { skipped: 'unsupported' } as const satisfies AnswerValue;

interface Options {
  readonly answerTimeoutMs?: number;
  readonly finishTimeoutMs?: number;
  readonly now?: () => number;
}

interface Attempt {
  /** The server names the attempt by the client UUID of its start. */
  readonly id: string;
  readonly startRow: string;
}

const failed = (code: string): Failed => ({ kind: 'failed', code, fields: [] });
const wholeAbove0 = (n: number): number => Math.max(0, Math.round(n));

/** Turns one attempt at a lesson into queued changes. Nothing here throws. */
export function createLessonRun(outbox: TrainingOutbox, options: Options = {}) {
  const { answerTimeoutMs, finishTimeoutMs, now = clock.now } = options;
  let attempt: Attempt | null = null;

  const answerOf = (of: Attempt, itemId: string, answer: AnswerValue, elapsedMs: number) => ({
    type: 'training.answer' as const,
    payload: {
      attempt_id: of.id,
      item_id: itemId,
      answer,
      answered_at_client: isoTime(now()),
      time_ms: wholeAbove0(elapsedMs),
    },
    dependsOn: [of.startRow],
  });

  /** A refused row is taken back: it would be tried again, or stay as failed work that nobody can mend. */
  async function resultOf<Schema extends z.ZodType>(
    change: Parameters<typeof send>[1],
    schema: Schema,
    budgetMs: number | undefined,
  ): Promise<{ readonly kind: 'done'; readonly result: NonNullable<z.output<Schema>> } | Queued | Failed> {
    const { rowId, outcome } = await send(outbox, change, { budgetMs });
    if (outcome.kind === 'queued') return outcome;
    const result = outcome.kind === 'done' ? parseWith(schema, outcome.data) : null;
    if (result) return { kind: 'done', result };
    try {
      if (rowId !== null) outbox.discard(rowId);
    } catch {
      // the vault was closed meanwhile
    }
    return outcome.kind === 'failed' ? outcome : failed('bad_reply');
  }

  return {
    get attemptId(): string | null {
      return attempt?.id ?? null;
    },
    /** Begins an attempt, also a second one: all that follows belongs to the newest. */
    start(lessonId: string): { readonly attemptId: string } | null {
      attempt = null;
      try {
        const payload = { lesson_id: lessonId, started_at_client: isoTime(now()) };
        const row = outbox.enqueue({ type: 'training.attempt_start', payload });
        attempt = { id: row.client_uuid, startRow: row.id };
        return { attemptId: attempt.id };
      } catch {
        return null;
      }
    },
    async answer(itemId: string, answer: AnswerValue, elapsedMs: number): Promise<AnswerOutcome> {
      if (!attempt) return failed('no_attempt');
      const end = await resultOf(answerOf(attempt, itemId, answer, elapsedMs), AnswerResultSchema, answerTimeoutMs);
      return end.kind === 'done' ? { kind: 'scored', result: end.result } : end;
    },
    skip(itemId: string): void {
      if (!attempt) return;
      try {
        outbox.enqueue(answerOf(attempt, itemId, { ...SKIPPED_UNSUPPORTED }, 0));
      } catch {
        // the question counts neither way
      }
    },
    async finish(elapsedSec: number): Promise<FinishOutcome> {
      if (!attempt) return failed('no_attempt');
      const payload = { attempt_id: attempt.id, time_spent_sec: wholeAbove0(elapsedSec) };
      const change = { type: 'training.attempt_finish' as const, payload, dependsOn: [attempt.startRow] };
      return resultOf(change, FinishResultSchema, finishTimeoutMs);
    },
  };
}

/** The server scores this lesson only for a newer version of the app. */
export const isUnsupportedClient = (outcome: AnswerOutcome | FinishOutcome): boolean =>
  outcome.kind === 'failed' &&
  outcome.fields.some(({ field, code }) => field === 'lesson' && code === 'unsupported_client');
