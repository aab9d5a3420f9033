/*
 * Turns the current question, the learner's draft and the server's verdict into plain data for a
 * view to draw. The exported function finds the question and bundles context, lock, draft and
 * verdict; a switch on the question's kind then hands that bundle to one builder. The builders
 * share the marking helpers, so a part is judged by the same rule whatever the kind. No state is
 * kept here: the result is worked out afresh from the arguments on each call. Without a verdict
 * nothing is marked right or wrong, and no solution is given.
 */
import { num } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';

import type {
  ChoiceQuestion,
  LessonQuestion,
  Option,
  OrderQuestion,
  PairsQuestion,
  ScenarioQuestion,
  TrueFalseQuestion,
} from '../../data/lessonPackage';
import { text } from '../../kit/words';
import {
  type AnswerDraft,
  holderOf,
  rightChoiceIds,
  rightOrder,
  rightPairs,
  rightValue,
  type Side,
} from './answerDraft';
import { currentQuestion, type PlayerState } from './playerReducer';

/**
 * Before scoring, only options that are chosen from a list become 'selected'; cells and steps stay
 * 'idle' until there is a verdict.
 */
export type Mark = 'idle' | 'selected' | 'right' | 'wrong';

interface Asked {
  readonly id: string;
  /** It is no longer being answered. */
  readonly locked: boolean;
  readonly kicker: string | null;
  readonly prompt: string;
  readonly hint: string | null;
}
export interface OptionVM {
  readonly id: string;
  readonly text: string;
  readonly mark: Mark;
}
export interface MatchCellVM extends OptionVM {
  readonly side: Side;
  /** It waits for its partner. */
  readonly picked: boolean;
  /** The number that both partners show. */
  readonly pair: number | null;
}
export interface StepVM extends OptionVM {
  /**
   * Counted from 1 and already formatted for the learner, so it is text and not for arithmetic.
   */
  readonly position: string;
  readonly lifted: boolean;
  readonly canUp: boolean;
  readonly canDown: boolean;
}
export interface ChoiceVM extends Asked {
  readonly kind: 'choice';
  readonly many: boolean;
  /**
   * Null for a plain choice question, and for a scenario whose situation text is empty.
   */
  readonly situation: string | null;
  readonly options: readonly OptionVM[];
}
export interface TrueFalseVM extends Asked {
  readonly kind: 'true_false';
  readonly options: readonly (OptionVM & { readonly value: boolean })[];
}
export interface MatchVM extends Asked {
  readonly kind: 'match';
  readonly left: readonly MatchCellVM[];
  readonly right: readonly MatchCellVM[];
  /**
   * Given only when the answer was scored as wrong and the server sent pairs to show; null
   * otherwise.
   */
  readonly solution: readonly { readonly left: string; readonly right: string }[] | null;
}
export interface OrderVM extends Asked {
  readonly kind: 'order';
  readonly items: readonly StepVM[];
  readonly moveUpA11y: string;
  readonly moveDownA11y: string;
  readonly solution: readonly string[] | null;
}
export interface UnknownVM extends Asked {
  readonly kind: 'unknown';
  readonly note: string;
}
export type QuestionVM = ChoiceVM | TrueFalseVM | MatchVM | OrderVM | UnknownVM;

/** Null until the server has scored the answer. */
interface Verdict {
  readonly correct: boolean;
  readonly right: Readonly<Record<string, unknown>> | null;
}
interface Shown {
  readonly ctx: ViewContext;
  readonly locked: boolean;
  readonly draft: AnswerDraft;
  readonly verdict: Verdict | null;
}

/**
 * A correct verdict marks every part right, even if the server sent no right answer to compare
 * with. Only after a wrong verdict does the comparison of the single part decide.
 */
const verdictMark = ({ correct }: Verdict, isRight: boolean): Mark => (correct || isRight ? 'right' : 'wrong');

/**
 * Once scored, a right option is marked whether or not it was chosen, so the learner sees what was
 * missed. With a chosen, b right and c neither, a wrong answer gives a 'wrong', b 'right' and c
 * 'idle'.
 */
function choiceMark(chosen: boolean, right: boolean, verdict: Verdict | null): Mark {
  if (!verdict) return chosen ? 'selected' : 'idle';
  if (right) return 'right';
  // A chosen option that is not among the right ids lands here. It is wrong unless the whole
  // answer was scored as correct, which happens when the verdict carries no right ids.
  return chosen ? verdictMark(verdict, false) : 'idle';
}

function choiceOptions({ ctx, draft, verdict }: Shown, choices: readonly Option[]): OptionVM[] {
  // A draft of another kind counts as nothing chosen.
  const chosen = draft.kind === 'choice' ? draft.ids : [];
  const right = rightChoiceIds(verdict?.right ?? null);
  return choices.map((option) => ({
    id: option.id,
    text: text(ctx, option.text),
    mark: choiceMark(chosen.includes(option.id), right.includes(option.id), verdict),
  }));
}

function choiceVM(shown: Shown, { id, prompt, select, choices }: ChoiceQuestion): ChoiceVM {
  const { ctx, locked } = shown;
  const many = select === 'many';
  return {
    kind: 'choice',
    id,
    locked,
    many,
    kicker: null,
    situation: null,
    prompt: text(ctx, prompt),
    hint: ctx.t(many ? 'training.pick_all_that_apply' : 'training.pick_one'),
    options: choiceOptions(shown, choices),
  };
}

/**
 * Gives the same view as a choice question, but with one pick only. An empty situation becomes
 * null, and an empty prompt falls back to a general question.
 */
function scenarioVM(shown: Shown, { id, prompt, situation, choices }: ScenarioQuestion): ChoiceVM {
  const { ctx, locked } = shown;
  return {
    kind: 'choice',
    id,
    locked,
    many: false,
    kicker: ctx.t('training.kick_objection'),
    situation: text(ctx, situation) || null,
    prompt: text(ctx, prompt) || ctx.t('training.which_reply'),
    hint: null,
    options: choiceOptions(shown, choices),
  };
}

function trueFalseVM({ ctx, locked, draft, verdict }: Shown, { id, prompt }: TrueFalseQuestion): TrueFalseVM {
  // Null equals neither true nor false, so an unanswered question shows neither option as
  // selected.
  const chosen = draft.kind === 'value' ? draft.value : null;
  const right = rightValue(verdict?.right ?? null);
  return {
    kind: 'true_false',
    id,
    locked,
    kicker: ctx.t('training.kick_true_false'),
    prompt: text(ctx, prompt),
    hint: null,
    options: [true, false].map((value) => ({
      id: String(value),
      value,
      text: ctx.t(value ? 'training.true' : 'training.false'),
      mark: choiceMark(chosen === value, right === value, verdict),
    })),
  };
}

function matchVM({ ctx, locked, draft, verdict }: Shown, { id, prompt, left, right }: PairsQuestion): MatchVM {
  // The map leads from the id of a left item to the id of its right partner. A draft of another
  // kind stands for no pairs and no pending pick.
  const { pairs, pick } = draft.kind === 'pairs' ? draft : { pairs: new Map<string, string>(), pick: null };
  const answer = rightPairs(verdict?.right ?? null);
  // Numbers a pair by the place of its left item, so both partners show the same number and it
  // does not depend on which pair was made first. With a, b, c on the left and b paired with x,
  // both b and x show 2.
  const pairNo = (of: string | undefined): number | null => {
    const at = left.findIndex((item) => item.id === of);
    return of !== undefined && pairs.has(of) ? at + 1 : null;
  };
  /** `held`: the left item of the pair that the cell is in. */
  function cell(side: Side, option: Option, held: string | undefined): MatchCellVM {
    // The check that the item is paired matters: for an unpaired item that the answer lacks too,
    // both lookups would give undefined and the cell would count as right.
    const isRight = held !== undefined && pairs.has(held) && answer.get(held) === pairs.get(held);
    return {
      id: option.id,
      side,
      text: text(ctx, option.text),
      picked: pick?.side === side && pick.id === option.id,
      pair: pairNo(held),
      mark: verdict ? verdictMark(verdict, isRight) : 'idle',
    };
  }
  // Follows the order of the left column. An item whose partner is not in the answer or not on the
  // right is left out.
  const solution = left.flatMap((item) => {
    const partner = right.find((each) => each.id === answer.get(item.id));
    return partner ? [{ left: text(ctx, item.text), right: text(ctx, partner.text) }] : [];
  });
  return {
    kind: 'match',
    id,
    locked,
    kicker: ctx.t('training.kick_match'),
    prompt: text(ctx, prompt),
    hint: ctx.t('training.match_hint'),
    left: left.map((option) => cell('left', option, option.id)),
    right: right.map((option) => cell('right', option, holderOf(pairs, option.id))),
    solution: verdict && !verdict.correct && answer.size > 0 ? solution : null,
  };
}

function orderVM({ ctx, locked, draft, verdict }: Shown, { id, prompt, steps }: OrderQuestion): OrderVM {
  // Without a draft for this kind, the steps appear in the order in which the question lists them.
  const { ids, lifted } = draft.kind === 'order' ? draft : { ids: steps.map((step) => step.id), lifted: null };
  // Steps are judged place by place. If the answer is a, b, c and the learner has a, c, b, a wrong
  // verdict marks a as right and the other two as wrong.
  const answer = rightOrder(verdict?.right ?? null);
  // Turns ids into steps and drops an id that no step has, since an empty array flattens to
  // nothing.
  const inOrder = (order: readonly string[]) => order.flatMap((each) => steps.find((step) => step.id === each) ?? []);
  return {
    kind: 'order',
    id,
    locked,
    kicker: ctx.t('training.kick_order'),
    prompt: text(ctx, prompt),
    hint: ctx.t('training.reorder_hint'),
    items: inOrder(ids).map((step, at) => ({
      id: step.id,
      text: text(ctx, step.text),
      position: num(ctx, at + 1) ?? '',
      lifted: lifted === step.id,
      canUp: !locked && at > 0,
      canDown: !locked && at < ids.length - 1,
      mark: verdict ? verdictMark(verdict, answer[at] === step.id) : 'idle',
    })),
    moveUpA11y: ctx.t('training.move_up_a11y'),
    moveDownA11y: ctx.t('training.move_down_a11y'),
    solution:
      verdict && !verdict.correct && answer.length > 0 ? inOrder(answer).map((step) => text(ctx, step.text)) : null,
  };
}

function vmOf(shown: Shown, question: LessonQuestion): QuestionVM {
  switch (question.kind) {
    case 'mcq':
      return choiceVM(shown, question);
    case 'scenario':
      return scenarioVM(shown, question);
    case 'true_false':
      return trueFalseVM(shown, question);
    case 'match_pairs':
      return matchVM(shown, question);
    case 'order_steps':
      return orderVM(shown, question);
    // A kind that this build cannot show still gets a view, so that the learner reads a note and
    // not an empty screen.
    case 'unknown_question': {
      const note = shown.ctx.t('training.update_app_to_answer');
      return { kind: 'unknown', id: question.id, locked: shown.locked, kicker: null, prompt: '', hint: null, note };
    }
  }
}

/** The question on screen, with the learner's answer and, once it is scored, the right one. */
export function questionVM(ctx: ViewContext, state: PlayerState): QuestionVM | null {
  const question = currentQuestion(state);
  if (!question) return null;
  const { draft, phase, feedback } = state;
  // Feedback of another kind carries no score, so the marks stay as they were before scoring.
  const scored = feedback?.kind === 'scored' ? feedback.result : null;
  const verdict = scored && { correct: scored.correct, right: scored.right_answer };
  // Answers can be changed only in the 'question' phase; each other phase locks them.
  return vmOf({ ctx, draft, locked: phase !== 'question', verdict }, question);
}
