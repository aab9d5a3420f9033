/*
 * Plays whole lessons through the reducer and checks the state that comes out. `lesson` builds a
 * state from named sample items by way of the real package parser, and `play` folds a list of
 * actions over it, so each test reads as the sequence of a learner's steps and server replies.
 * Where a step has to change nothing, the test asks for the very same state object.
 */
import { expect, test } from 'vitest';

import { parsePackage } from '../../data/lessonPackage';
import { AnswerResultSchema, FinishResultSchema } from '../../data/results';
import { answerOf, type DraftAction } from './answerDraft';
import { canCheck, currentQuestion, initialPlayer, type PlayerAction, playerReducer, progress } from './playerReducer';

const options = (...ids: string[]) => ids.map((id) => ({ id, text: id }));
const ITEMS = {
  card: { type: 'card_text', body: { text: 'Read me' } },
  one: { type: 'mcq', body: { choices: options('a', 'b') } },
  many: { type: 'mcq', body: { choices: options('a', 'b'), select: 'many' } },
  match: { type: 'match_pairs', body: { left: options('l1', 'l2'), right: options('r1', 'r2') } },
  order: { type: 'order_steps', body: { steps: options('s1', 's2', 's3') } },
  unknown: { type: 'hotspot', body: {} },
};
const lesson = (...names: (keyof typeof ITEMS)[]) => {
  // The position is part of the id, so one sample can stand in a lesson twice: `one0` and `one2`.
  const items = names.map((name, at) => Object.assign({ id: `${name}${at}` }, ITEMS[name]));
  // Each lesson has 2 tries and starts at time 100, which the tests below expect to find again.
  return initialPlayer(parsePackage({ lesson_id: 'l', content_sha256: 'x', tries: 2, items })!, 100);
};
const play = (state: ReturnType<typeof lesson>, ...actions: PlayerAction[]) => actions.reduce(playerReducer, state);
const scored = (result: object): PlayerAction => ({
  type: 'answered',
  outcome: { kind: 'scored', result: AnswerResultSchema.parse(result) },
});
const goOn = { type: 'continue', now: 500 } as const;
const choose = (id: string) => ({ type: 'choose', id }) as const;

test('cards come first, stay in their bounds, and lead to the questions', () => {
  // The question is listed first, yet the lesson opens with the cards.
  const start = lesson('one', 'card', 'card');
  expect([start.phase, progress(start)]).toEqual(['cards', 0]);
  // There are two cards, so the second `next_card` and the index 9 both end at index 1.
  const last = play(start, { type: 'next_card' }, { type: 'next_card' }, { type: 'to_card', index: 9 });
  expect(last.cardIndex).toBe(1);
  const asking = play(last, { type: 'begin_questions', now: 300 });
  expect(asking).toMatchObject({ phase: 'question', shownAt: 300, startedAt: 100 });
  expect(play(asking, { type: 'check' })).toBe(asking); // nothing is chosen yet
  // With no questions to ask, a lesson goes straight to finishing, whether it is empty or has
  // cards alone.
  expect([lesson().phase, play(lesson('card'), { type: 'begin_questions', now: 1 }).phase]).toEqual([
    'finishing',
    'finishing',
  ]);
});

test.each<[keyof typeof ITEMS, DraftAction[], object | null]>([
  ['one', [choose('a'), choose('b'), choose('b')], { choice: ['b'] }],
  ['many', [choose('a'), choose('b'), choose('a')], { choice: ['b'] }],
  ['many', [choose('a'), choose('a')], null],
  ['order', [], { order: ['s1', 's2', 's3'] }],
  ['order', [{ type: 'order_place', id: 's1', to: 9 }], { order: ['s2', 's3', 's1'] }],
  [
    'order',
    [
      { type: 'order_move', id: 's3', by: -1 },
      { type: 'order_move', id: 's1', by: -1 },
    ],
    { order: ['s1', 's3', 's2'] },
  ],
  [
    'order',
    [
      { type: 'order_tap', id: 's1' },
      { type: 'order_tap', id: 's3' },
    ],
    { order: ['s2', 's3', 's1'] },
  ],
])('%s: what is entered is what is sent', (name, actions, answer) => {
  // For a single choice the later tap replaces the earlier one, and a repeated tap keeps it; with
  // `many` a second tap takes the choice away, and an empty choice is no answer.
  const state = play(lesson(name), ...actions);
  expect(answerOf(currentQuestion(state), state.draft)).toEqual(answer);
  expect(canCheck(state)).toBe(answer !== null);
});

test('a right cell has one partner, and a tap on a pair takes it apart', () => {
  const tap = (side: 'left' | 'right', id: string) => ({ type: 'match_tap', side, id }) as const;
  // A pair can begin on either side: first l1 then r1, afterwards r2 then l2.
  const taken = play(lesson('match'), tap('left', 'l1'), tap('right', 'r1'), tap('right', 'r2'), tap('left', 'l2'));
  expect(answerOf(currentQuestion(taken), taken.draft)).toEqual({ pairs: { l1: 'r1', l2: 'r2' } });
  // l2 is free again, and takes r1 from l1
  const moved = play(taken, tap('right', 'r2'), tap('left', 'l2'), tap('right', 'r1'));
  // The tap on r2 parts it from l2, the tap on l2 picks it up, and r1 then leaves l1 for l2.
  expect(moved.draft).toMatchObject({ pairs: new Map([['l2', 'r1']]), pick: null });
  // l1 has no partner now, and a half-matched question cannot be checked.
  expect(canCheck(moved)).toBe(false);
});

test('the verdict counts once, and the tries are the server’s', () => {
  const checked = play(lesson('one', 'unknown', 'one'), choose('a'), { type: 'check' });
  // While the answer is being checked, neither a new choice nor a second check has an effect.
  expect(play(checked, choose('b'), { type: 'check' })).toBe(checked);
  const right = play(checked, scored({ correct: true, points: 10 }));
  expect(right).toMatchObject({ phase: 'feedback', points: 10, correct: 1, triesLeft: 2 });
  // The first step leaves the feedback, the second passes over the unknown question without a
  // verdict, so `scored` stays 1.
  const passed = play(right, goOn, goOn);
  expect(passed).toMatchObject({ phase: 'question', qIndex: 2, scored: 1 });
  // A duplicate adds no points, so 10 stays 10, but it still counts as scored and correct.
  const again = play(passed, choose('a'), { type: 'check' }, scored({ correct: true, points: 10, duplicate: true }));
  expect(again).toMatchObject({ points: 10, correct: 2, scored: 2 });
  // Going on after the last question reaches `finishing`, the phase in which a finish is accepted.
  const end = play(again, goOn, { type: 'finished', outcome: { kind: 'queued' } });
  expect([end.phase, end.finish]).toEqual(['results', { kind: 'queued' }]);
});

test('without tries left the verdict is still shown, and a new attempt begins at the cards', () => {
  const wrong = scored({ correct: false, tries_left: 0, attempt_status: 'out_of_tries' });
  const out = play(
    lesson('card', 'one', 'one'),
    { type: 'begin_questions', now: 1 },
    choose('a'),
    { type: 'check' },
    wrong,
  );
  // No tries are left, but the learner sees the verdict until they go on.
  expect([out.phase, out.triesLeft]).toEqual(['feedback', 0]);
  const stopped = play(out, goOn);
  expect(stopped.phase).toBe('out_of_tries');
  const anew = play(stopped, { type: 'try_again', now: 900 });
  // The whole state is compared, so sums, feedback and tries must all be back at their beginning;
  // the attempt number and the times alone differ.
  expect(anew).toEqual({ ...lesson('card', 'one', 'one'), attempt: 2, shownAt: 900, startedAt: 900 });
  const late = { kind: 'done', result: FinishResultSchema.parse({ status: 'out_of_tries' }) } as const;
  // An empty lesson begins in `finishing`, so the finish can be played at once.
  expect(play(lesson(), { type: 'finished', outcome: late }).phase).toBe('out_of_tries');
});
