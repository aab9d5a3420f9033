import { isRecord, textOf } from '@/core/feature/parse';
import { toggled } from '@/core/feature/toggled';

import type { LessonQuestion } from '../../data/lessonPackage';
import type { AnswerValue } from '../../data/results';

export type Side = 'left' | 'right';

/** What the learner has entered for a question so far. */
export type AnswerDraft =
  | { readonly kind: 'choice'; readonly ids: readonly string[] }
  | { readonly kind: 'value'; readonly value: boolean | null }
  | {
      readonly kind: 'pairs';
      /** A right id by its left one. */
      readonly pairs: ReadonlyMap<string, string>;
      /** The cell that waits for its partner. */
      readonly pick: { readonly side: Side; readonly id: string } | null;
    }
  | { readonly kind: 'order'; readonly ids: readonly string[]; readonly lifted: string | null }
  | { readonly kind: 'none' };

export type DraftAction =
  | { readonly type: 'choose'; readonly id: string }
  | { readonly type: 'set_value'; readonly value: boolean }
  | { readonly type: 'match_tap'; readonly side: Side; readonly id: string }
  /** Lifts a step, or puts the lifted one in the place of this one. */
  | { readonly type: 'order_tap'; readonly id: string }
  | { readonly type: 'order_place'; readonly id: string; readonly to: number }
  /** -1: one place up. */
  | { readonly type: 'order_move'; readonly id: string; readonly by: number };

export const NO_DRAFT: AnswerDraft = { kind: 'none' };

export function draftFor(question: LessonQuestion | null | undefined): AnswerDraft {
  switch (question?.kind) {
    case 'mcq':
    case 'scenario':
      return { kind: 'choice', ids: [] };
    case 'true_false':
      return { kind: 'value', value: null };
    case 'match_pairs':
      return { kind: 'pairs', pairs: new Map(), pick: null };
    case 'order_steps':
      return { kind: 'order', ids: question.steps.map(({ id }) => id), lifted: null };
    default:
      return NO_DRAFT;
  }
}

/** As the server takes it; null while something is missing. */
export function answerOf(question: LessonQuestion | null, draft: AnswerDraft): AnswerValue | null {
  switch (question?.kind) {
    case 'mcq':
    case 'scenario':
      return draft.kind === 'choice' && draft.ids.length > 0 ? { choice: [...draft.ids] } : null;
    case 'true_false':
      return draft.kind === 'value' && draft.value !== null ? { value: draft.value } : null;
    case 'match_pairs':
      return draft.kind === 'pairs' && question.left.every(({ id }) => draft.pairs.has(id))
        ? { pairs: Object.fromEntries(draft.pairs) }
        : null;
    case 'order_steps':
      return draft.kind === 'order' && draft.ids.length === question.steps.length ? { order: [...draft.ids] } : null;
    default:
      return null;
  }
}

type PairsDraft = Extract<AnswerDraft, { kind: 'pairs' }>;
type OrderDraft = Extract<AnswerDraft, { kind: 'order' }>;

/** The left cell that holds this right one. */
export const holderOf = (pairs: ReadonlyMap<string, string>, right: string): string | undefined =>
  [...pairs].find(([, held]) => held === right)?.[0];

function tapPair(draft: PairsDraft, side: Side, id: string): PairsDraft {
  const { pick, pairs } = draft;
  const paired = side === 'left' ? (pairs.has(id) ? id : undefined) : holderOf(pairs, id);
  if (!pick && paired !== undefined) {
    return { ...draft, pairs: new Map([...pairs].filter(([left]) => left !== paired)) };
  }
  if (!pick || pick.side === side) return { ...draft, pick: pick?.id === id ? null : { side, id } };
  const [left, right] = side === 'left' ? [id, pick.id] : [pick.id, id];
  const others = [...pairs].filter(([from, to]) => from !== left && to !== right);
  return { ...draft, pairs: new Map([...others, [left, right]]), pick: null };
}

const clamp = (n: number, top: number): number => Math.max(0, Math.min(top, n));

function placed(draft: OrderDraft, id: string, to: number): OrderDraft {
  if (!draft.ids.includes(id)) return draft;
  const ids = draft.ids.filter((other) => other !== id);
  ids.splice(clamp(Math.round(to), ids.length), 0, id);
  return { ...draft, ids, lifted: null };
}

function tapStep(draft: OrderDraft, id: string): OrderDraft {
  const { lifted } = draft;
  if (lifted === null) return { ...draft, lifted: id };
  return lifted === id ? { ...draft, lifted: null } : placed(draft, lifted, draft.ids.indexOf(id));
}

function moveStep(draft: OrderDraft, id: string, by: number): OrderDraft {
  const from = draft.ids.indexOf(id);
  const other = draft.ids[from + by];
  if (from < 0 || other === undefined) return draft;
  const ids = draft.ids.map((each) => (each === id ? other : each === other ? id : each));
  return { ...draft, ids, lifted: null };
}

/** An action that does not fit the question leaves the draft as it is. */
export function reduceDraft(question: LessonQuestion | null, draft: AnswerDraft, action: DraftAction): AnswerDraft {
  if (!question) return draft;
  switch (action.type) {
    case 'choose': {
      if (draft.kind !== 'choice') return draft;
      const isMany = question.kind === 'mcq' && question.select === 'many';
      return { kind: 'choice', ids: isMany ? toggled(draft.ids, action.id) : [action.id] };
    }
    case 'set_value':
      return draft.kind === 'value' ? { kind: 'value', value: action.value } : draft;
    case 'match_tap':
      return draft.kind === 'pairs' ? tapPair(draft, action.side, action.id) : draft;
    case 'order_tap':
      return draft.kind === 'order' ? tapStep(draft, action.id) : draft;
    case 'order_place':
      return draft.kind === 'order' ? placed(draft, action.id, action.to) : draft;
    case 'order_move':
      return draft.kind === 'order' ? moveStep(draft, action.id, action.by) : draft;
  }
}

// the server's right answer has the shape of an answer, and may lack any part of it

type RightAnswer = Readonly<Record<string, unknown>> | null;
const texts = (list: unknown): readonly string[] =>
  Array.isArray(list) ? list.filter((each) => typeof each === 'string') : [];

export const rightChoiceIds = (right: RightAnswer): readonly string[] => texts(right?.['choice']);
export const rightOrder = (right: RightAnswer): readonly string[] => texts(right?.['order']);
export const rightValue = (right: RightAnswer): boolean | null =>
  typeof right?.['value'] === 'boolean' ? right['value'] : null;
export function rightPairs(right: RightAnswer): ReadonlyMap<string, string> {
  const pairs = right?.['pairs'];
  const entries = isRecord(pairs) ? Object.entries(pairs) : [];
  return new Map(entries.flatMap(([left, to]) => (textOf(to) === null ? [] : [[left, to as string] as const])));
}
