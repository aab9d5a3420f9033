/*
 * Holds the whole course of a lesson as one immutable state and moves it by actions.
 * `playerReducer` is the entry: it checks each action against the phase and hands it to a helper
 * that returns the next state. Sending is left to the caller, who reports back with `answered` and
 * `finished`; times also come in with the actions, so the same actions lead to the same state. An
 * action that does not fit mostly returns the same object.
 */
import type { LessonCard, LessonPackage, LessonQuestion } from '../../data/lessonPackage';
import type { AnswerResult, FinishResult } from '../../data/results';
import { type AnswerDraft, answerOf, type DraftAction, draftFor, NO_DRAFT, reduceDraft } from './answerDraft';
import { type AnswerOutcome, type FinishOutcome, isUnsupportedClient } from './lessonRun';

/**
 * The usual way is cards, then question, checking and feedback for each question, then finishing
 * and results. `out_of_tries` is reached from feedback or from finishing.
 */
export type Phase = 'cards' | 'question' | 'checking' | 'feedback' | 'finishing' | 'results' | 'out_of_tries';

/** What the server said of the last answer. */
export type Feedback =
  | { readonly kind: 'scored'; readonly result: AnswerResult }
  | { readonly kind: 'queued' | 'failed' };
export type Finish =
  | { readonly kind: 'done'; readonly result: FinishResult }
  | { readonly kind: 'queued' }
  | { readonly kind: 'failed'; readonly unsupported: boolean };

export interface PlayerState {
  readonly lessonId: string;
  readonly cards: readonly LessonCard[];
  readonly questions: readonly LessonQuestion[];
  readonly phase: Phase;
  readonly cardIndex: number;
  readonly qIndex: number;
  readonly draft: AnswerDraft;
  readonly feedback: Feedback | null;
  /**
   * Starts from `tries` and follows the server's count when a verdict carries one; null means that
   * no count is known.
   */
  readonly triesLeft: number | null;
  /** Of the package, for the next attempt. */
  readonly tries: number | null;
  /**
   * Set with the verdict, but the phase changes on `continue`, so that the feedback is seen first.
   */
  readonly outOfTries: boolean;
  /** The sums of this attempt. */
  readonly points: number;
  readonly correct: number;
  readonly scored: number;
  readonly queued: number;
  /** From 1. */
  readonly attempt: number;
  readonly finish: Finish | null;
  /** When the question came on screen, and when the attempt began, in milliseconds. Later by what nobody looked at it. */
  readonly shownAt: number;
  readonly startedAt: number;
}

export type PlayerAction =
  | DraftAction
  | { readonly type: 'to_card'; readonly index: number }
  | { readonly type: 'next_card' | 'check' }
  | { readonly type: 'begin_questions' | 'continue' | 'try_again'; readonly now: number }
  /** The lesson lay behind the lock or another page: that is no time of learning. */
  | { readonly type: 'unseen'; readonly ms: number }
  | { readonly type: 'answered'; readonly outcome: AnswerOutcome }
  | { readonly type: 'finished'; readonly outcome: FinishOutcome };

type Items = Pick<PlayerState, 'lessonId' | 'cards' | 'questions' | 'tries'>;

/** The first moment of an attempt. */
const fresh = (items: Items, now: number, attempt: number): PlayerState => ({
  ...items,
  phase: items.cards.length > 0 ? 'cards' : items.questions.length > 0 ? 'question' : 'finishing',
  cardIndex: 0,
  qIndex: 0,
  draft: draftFor(items.questions[0]),
  feedback: null,
  triesLeft: items.tries,
  outOfTries: false,
  points: 0,
  correct: 0,
  scored: 0,
  queued: 0,
  attempt,
  finish: null,
  shownAt: now,
  startedAt: now,
});

/**
 * Cards and questions are split here, each in the order of the package. A question may therefore
 * stand before a card in the package and still come after it in the lesson.
 */
export function initialPlayer({ lesson_id: lessonId, items, tries }: LessonPackage, now: number): PlayerState {
  const cards = items.filter((item) => item.kind === 'card');
  const questions = items.filter((item) => item.kind !== 'card');
  return fresh({ lessonId, cards, questions, tries }, now, 1);
}

const ASKING: ReadonlySet<Phase> = new Set(['question', 'checking', 'feedback'] as const);
/**
 * Null outside these phases, even though `qIndex` already points at a question while the cards are
 * shown.
 */
export const currentQuestion = ({ phase, questions, qIndex }: PlayerState): LessonQuestion | null =>
  (ASKING.has(phase) && questions[qIndex]) || null;

/**
 * An incomplete draft gives a null answer, so `checking` is not entered without something to send.
 */
export const canCheck = (state: PlayerState): boolean =>
  state.phase === 'question' && answerOf(currentQuestion(state), state.draft) !== null;

/** 0 to 1. */
export function progress({ phase, cards, questions, cardIndex, qIndex }: PlayerState): number {
  const total = cards.length + questions.length;
  // Taken before the division, as an empty lesson has a total of 0.
  if (total === 0 || phase === 'results' || phase === 'finishing') return 1;
  if (phase === 'cards') return cardIndex / total;
  // With 2 cards and 3 questions, the second question stands at (2 + 1) / 5 = 0.6 and moves to 0.8
  // once its feedback shows.
  return Math.min(1, (cards.length + qIndex + (phase === 'feedback' ? 1 : 0)) / total);
}

function toQuestion(state: PlayerState, qIndex: number, now: number): PlayerState {
  const question = state.questions[qIndex];
  // Past the last question, or with none at all, the lesson goes on to its finish.
  if (!question) return { ...state, phase: 'finishing', feedback: null, draft: NO_DRAFT };
  return { ...state, phase: 'question', qIndex, draft: draftFor(question), feedback: null, shownAt: now };
}

function answered(state: PlayerState, outcome: AnswerOutcome): PlayerState {
  const next = { ...state, phase: 'feedback' } as const;
  // A queued answer has no verdict yet: it is counted apart, and points and tries stay as they
  // were.
  if (outcome.kind === 'queued') return { ...next, feedback: { kind: 'queued' }, queued: state.queued + 1 };
  if (outcome.kind === 'failed') return { ...next, feedback: { kind: 'failed' } };
  const { result } = outcome;
  // A duplicate brings no points a second time, though it counts in `scored` and, if right, in
  // `correct`. Missing points count as 0.
  return {
    ...next,
    feedback: { kind: 'scored', result },
    triesLeft: result.tries_left ?? state.triesLeft,
    outOfTries: result.attempt_status === 'out_of_tries',
    points: state.points + (result.duplicate ? 0 : (result.points ?? 0)),
    correct: state.correct + (result.correct ? 1 : 0),
    scored: state.scored + 1,
  };
}

function finished(state: PlayerState, outcome: FinishOutcome): PlayerState {
  const isOut = outcome.kind === 'done' && outcome.result.status === 'out_of_tries';
  const finish: Finish =
    outcome.kind === 'failed' ? { kind: 'failed', unsupported: isUnsupportedClient(outcome) } : outcome;
  // A queued or failed finish also leads to the results, and `finish` tells them apart.
  return { ...state, finish, phase: isOut ? 'out_of_tries' : 'results' };
}

function goOn(state: PlayerState, now: number): PlayerState {
  // A question of an unknown kind has nothing to check, so it may be left without feedback.
  const passesOver = state.phase === 'question' && currentQuestion(state)?.kind === 'unknown_question';
  if (state.phase !== 'feedback' && !passesOver) return state;
  if (state.phase === 'feedback' && state.outOfTries) return { ...state, phase: 'out_of_tries', feedback: null };
  return toQuestion(state, state.qIndex + 1, now);
}

/** The one way in which a lesson moves. What does not fit the phase changes nothing. */
export function playerReducer(state: PlayerState, action: PlayerAction): PlayerState {
  const { phase, cards, cardIndex } = state;
  // The bounds are held here for both card actions: with 3 cards, index 9 becomes 2 and -1 becomes
  // 0.
  const toCard = (index: number): PlayerState =>
    phase === 'cards' ? { ...state, cardIndex: Math.max(0, Math.min(cards.length - 1, index)) } : state;
  switch (action.type) {
    case 'to_card':
      return toCard(action.index);
    case 'next_card':
      return toCard(cardIndex + 1);
    case 'begin_questions':
      return phase === 'cards' ? toQuestion(state, 0, action.now) : state;
    case 'check':
      return canCheck(state) ? { ...state, phase: 'checking' } : state;
    case 'unseen':
      // Moving both starting points later by the same amount takes the unseen time out of the
      // question and the attempt. A question shown at 300 with 50 ms unseen counts from 350.
      return { ...state, shownAt: state.shownAt + action.ms, startedAt: state.startedAt + action.ms };
    case 'answered':
      // A verdict that arrives in another phase, for instance after a new attempt went back to the
      // cards, is dropped.
      return phase === 'checking' ? answered(state, action.outcome) : state;
    case 'continue':
      return goOn(state, action.now);
    case 'finished':
      return phase === 'finishing' ? finished(state, action.outcome) : state;
    case 'try_again':
      // `fresh` spreads the old state and then writes over all that belongs to an attempt, so
      // `triesLeft` returns to the package's `tries`.
      return fresh(state, action.now, state.attempt + 1);
    default: {
      // The remaining actions edit the draft, and they count while the question is open: once it
      // is being checked, the draft must stay what was sent.
      const draft = phase === 'question' ? reduceDraft(currentQuestion(state), state.draft, action) : state.draft;
      // An edit without effect keeps the old state object, so a comparison by identity sees no
      // change.
      return draft === state.draft ? state : { ...state, draft };
    }
  }
}
