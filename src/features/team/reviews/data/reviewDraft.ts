import { recordOf, trimmedOf } from '@/core/feature/parse';
import { cut } from '@/core/format/cut';

import type { ReviewForm, ReviewOpenQuestion } from './parseReviews';

export const OPEN_MAX = 1000;
export const SCALE = [1, 2, 3, 4, 5] as const;
export type Rating = (typeof SCALE)[number];
type OpenKey = ReviewOpenQuestion['key'];

/** What the employee has entered for one form. The open answers stand as they were typed. */
export interface ReviewDraft extends Readonly<Record<OpenKey, string>> {
  readonly v: 1;
  readonly answers: Readonly<Record<string, Rating>>;
  readonly overall: Rating | null;
}

const isScale = (value: unknown): value is Rating => SCALE.includes(value as Rating);

export const emptyDraft = (): ReviewDraft => ({ v: 1, answers: {}, overall: null, keep: '', change: '' });

export const setAnswer = (draft: ReviewDraft, key: string, value: unknown): ReviewDraft =>
  isScale(value) ? { ...draft, answers: { ...draft.answers, [key]: value } } : draft;
export const setOverall = (draft: ReviewDraft, value: unknown): ReviewDraft =>
  isScale(value) ? { ...draft, overall: value } : draft;
export const setOpen = (draft: ReviewDraft, field: OpenKey, text: string): ReviewDraft => ({
  ...draft,
  [field]: cut(text, OPEN_MAX),
});

export const answerOf = ({ answers }: ReviewDraft, key: string): Rating | null =>
  isScale(answers[key]) ? answers[key] : null;

export const answeredCount = ({ questions }: ReviewForm, draft: ReviewDraft): number =>
  questions.filter(({ key }) => answerOf(draft, key)).length;
/** The overall rating counts too. */
export const remaining = (form: ReviewForm, draft: ReviewDraft): number =>
  form.questions.length - answeredCount(form, draft) + (draft.overall ? 0 : 1);
const canSubmit = (form: ReviewForm, draft: ReviewDraft): boolean =>
  form.questions.length > 0 && remaining(form, draft) === 0;
/** The next to answer, in the server's order. */
export const activeKey = ({ questions }: ReviewForm, draft: ReviewDraft): string | null =>
  questions.find(({ key }) => !answerOf(draft, key))?.key ?? null;

export const draftStarted = (draft: ReviewDraft | null): boolean =>
  Boolean(
    draft && (Object.keys(draft.answers).length > 0 || draft.overall || draft.keep.trim() || draft.change.trim()),
  );

/** Only what the form asks for; null while a rating is missing. */
export function buildPayload(form: ReviewForm, draft: ReviewDraft) {
  if (!canSubmit(form, draft)) return null;
  const open = (field: OpenKey) => (form.opens.some(({ key }) => key === field) ? trimmedOf(draft[field]) : null);
  const answers = Object.fromEntries(form.questions.map(({ key }) => [key, answerOf(draft, key)]));
  return { answers, overall: draft.overall, keep: open('keep'), change: open('change') };
}

/** Null for a draft of another format. */
export function parseDraft(stored: unknown): ReviewDraft | null {
  const { v, answers, overall, keep, change } = recordOf(stored);
  if (v !== 1) return null;
  const text = (value: unknown) => (typeof value === 'string' ? cut(value, OPEN_MAX) : '');
  const ratings = Object.entries(recordOf(answers)).filter((entry): entry is [string, Rating] => isScale(entry[1]));
  return {
    v,
    answers: Object.fromEntries(ratings),
    overall: isScale(overall) ? overall : null,
    keep: text(keep),
    change: text(change),
  };
}
