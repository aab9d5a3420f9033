import { z } from 'zod';

import { flag, id, number, record, text, words } from '@/core/feature/members';
import { isRecord } from '@/core/feature/parse';
import { lenientList, readBy } from '@/core/feature/schema';

/** A learner's answer, and the right one in the server's result. */
export type AnswerValue =
  | { readonly choice: readonly string[] }
  | { readonly value: boolean }
  | { readonly pairs: Readonly<Record<string, string>> }
  | { readonly order: readonly string[] }
  | { readonly skipped: 'unsupported' };

/** What the server made of an answer. A missing extra must not turn a scored answer into a failed one. */
export const AnswerResultSchema = z.object({
  correct: flag,
  points: number,
  /** It had scored this answer before: the points don't count again. */
  duplicate: flag,
  /** As the question's own kind has it. Null when the answer was right. */
  right_answer: readBy((value) => (isRecord(value) ? value : null)),
  reason: words,
  /** A scenario's reply to a wrong choice, in place of the reason. */
  feedback: words,
  tries_left: number,
  /** "out_of_tries" ends the attempt. */
  attempt_status: text,
});
export type AnswerResult = z.output<typeof AnswerResultSchema>;

export const FinishResultSchema = z.object({
  status: text,
  points_awarded: lenientList(z.object({ points: z.number() })),
  correct: number,
  questions: number,
  streak: record({ current: z.number() }),
  badges_new: lenientList(z.string()),
  level: record({ up: flag, n: z.number() }),
  course: record({ passed: flag, certificate: record({ id }) }),
});
export type FinishResult = z.output<typeof FinishResultSchema>;
