/*
 * Checks what the player's screens are given: page addresses, cards, marked answers, swipes, the
 * hold of a video, dragged rows and results. Most view models are fed with states that the real
 * parser and reducer have made, so a change in either can show up here. The swipe, video and drag
 * helpers are called directly with numbers at the edge of their rules.
 */
import { beforeAll, expect, test } from 'vitest';

import { stripIsolates } from '@/core/format/bidi';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { swipeTarget } from '@/ui/list/swipeTarget';

import { parsePackage } from '../../data/lessonPackage';
import { AnswerResultSchema, FinishResultSchema } from '../../data/results';
import { cardPage } from './cardPage';
import { cardsVM } from './cardsVM';
import { draggedTo } from './dragSlots';
import { initialPlayer, type PlayerAction, playerReducer } from './playerReducer';
import { questionVM } from './questionVM';
import { resultsVM } from './resultsVM';
import { finishSession, guardSwipe, initialVideoState, reachedEnd, videoGate } from './videoGate';

beforeAll(() => lendTexts());
const ctx = viewContext(Date.parse('2026-03-05T09:00:00Z'), 'en');

const PROJECT = 'https://abcdefghijklmnopqrst.backend.example';
const FOLDER = `${PROJECT}/storage/v1/object/public/brand-assets/training/`;

test('only pages of the training folder are loaded', () => {
  // The query is rebuilt: the old `lang` gives way to the asked one, and `v` is dropped.
  const page = cardPage(`${FOLDER}a/b.html?lang=xx&v=2`, 'ar', PROJECT);
  expect(page).toEqual({ src: `${FOLDER}a/b.html?lang=ar`, base: `${FOLDER}a/`, lang: 'ar', origin: PROJECT });
  const other = 'https://zzzzzzzzzzzzzzzzzzz1.backend.example';
  // The origin is taken from the page's own address and not from the project passed in.
  expect(cardPage(FOLDER.replace(PROJECT, other) + 'b.html', 'en', PROJECT)?.origin).toBe(other);
  // Each address breaks one rule, such as scheme, port, user name, host, folder, ending or
  // fragment. The encoded dots and the tab matter because a URL parser reads both as a plain `..`.
  const refused = [
    FOLDER.replace('https', 'http') + 'b.html',
    FOLDER.replace('.example', '.example:8443') + 'b.html',
    FOLDER.replace('https://', 'https://me@') + 'b.html',
    FOLDER.replace('abc', 'ab') + 'b.html',
    FOLDER.replace('backend.example', 'example.org') + 'b.html',
    FOLDER.replace('training', 'other') + 'b.html',
    `${FOLDER}b.htm`,
    `${FOLDER}b.html#part`,
    `${FOLDER}../b.html`,
    `${FOLDER}%2e%2E/b.html`,
    `${FOLDER}.\t./b.html`,
    `${FOLDER}a//b.html`,
    `${FOLDER}b.html?up=..`,
    'http://127.0.0.1:4110/storage/v1/object/public/brand-assets/training/b.html',
    null,
  ];
  // Filtering keeps whatever was accepted, so a failure prints the address that got through.
  expect(refused.filter((url) => cardPage(url, 'en', PROJECT))).toEqual([]);
  // The last but one is the loopback address: refused above, it is accepted when the third
  // argument is a path and not a project.
  expect(cardPage(refused.at(-2)!, 'en', '/servers')?.lang).toBe('en');
});

const text = (id: string) => ({ id, text: id });
const STEPS = { id: 'q', type: 'order_steps', body: { steps: [text('a'), text('b'), text('c')] } };
const MATCH = {
  id: 'q',
  type: 'match_pairs',
  body: { left: [text('l1'), text('l2')], right: [text('r1'), text('r2')] },
};
const MANY = { id: 'q', type: 'mcq', body: { select: 'many', choices: [text('a'), text('b'), text('c')] } };
const VIDEO = { id: 'v', type: 'card_video', body: { text: 'Watch', media_id: 'm' } };
/**
 * The media entry is there for every lesson, but only a card with `media_id` m makes use of it.
 */
const lesson = (...items: object[]) =>
  parsePackage({
    lesson_id: 'l',
    content_sha256: 'x',
    items,
    media: [{ media_id: 'm', kind: 'video', url: 'https://a/v.mp4', duration_sec: 59.6 }],
  })!;

/**
 * Edits, check and verdict pass through the reducer, so the edits must make a complete answer;
 * otherwise the check is ignored and the verdict dropped.
 */
function verdictOn(item: object, edits: PlayerAction[], right_answer: object) {
  const result = AnswerResultSchema.parse({ correct: false, right_answer });
  const actions: PlayerAction[] = [
    ...edits,
    { type: 'check' },
    { type: 'answered', outcome: { kind: 'scored', result } },
  ];
  return questionVM(ctx, actions.reduce(playerReducer, initialPlayer(lesson(item), 0)));
}

test('a wrong answer shows what was right in it, and the solution', () => {
  const many = verdictOn(
    MANY,
    [
      { type: 'choose', id: 'a' },
      { type: 'choose', id: 'b' },
    ],
    { choice: ['b'] },
  );
  // a and b were chosen and b alone is right; c was neither, so it has no verdict.
  expect(many?.kind === 'choice' && many.options.map(({ mark }) => mark)).toEqual(['wrong', 'right', 'idle']);

  // Without any edit the steps are sent as they stand, a, b, c, and against a, c, b the first
  // place alone fits.
  const steps = verdictOn(STEPS, [], { order: ['a', 'c', 'b'] });
  expect(steps).toMatchObject({
    locked: true,
    solution: ['a', 'c', 'b'],
    items: [{ mark: 'right' }, { mark: 'wrong' }, { mark: 'wrong' }],
  });

  // Crossed on purpose: l1 goes with r2 and l2 with r1, so both pairs are wrong and the right
  // column shows the numbers 2, 1.
  const taps = [
    ['left', 'l1'],
    ['right', 'r2'],
    ['left', 'l2'],
    ['right', 'r1'],
  ] as const;
  const pairs = taps.map(([side, id]) => ({ type: 'match_tap', side, id }) as const);
  // The item has no l3 or r9, and the solution leaves that pair out.
  const match = verdictOn(MATCH, pairs, { pairs: { l1: 'r1', l2: 'r2', l3: 'r9' } });
  expect(match).toMatchObject({
    left: [
      { pair: 1, mark: 'wrong' },
      { pair: 2, mark: 'wrong' },
    ],
    right: [{ pair: 2 }, { pair: 1 }],
    solution: [
      { left: 'l1', right: 'r1' },
      { left: 'l2', right: 'r2' },
    ],
  });
});

test('a video says how long it is, and offline why it does not play', () => {
  const state = initialPlayer(lesson(VIDEO), 0);
  const [shown, offline] = [true, false].map(
    (online) => cardsVM(ctx, state, lesson(VIDEO).media, online).cards[0]?.media,
  );
  // 59.6 seconds are rounded to 60 before they are split into minutes.
  expect(shown).toMatchObject({ kind: 'video', duration: '1:00', note: null });
  expect(offline).toMatchObject({ note: expect.stringContaining('internet') });
});

test('forward is the way one reads, and never past a card that holds the learner', () => {
  // From card 1 of 3, 61 to the left leads on and 61 to the right leads back, while exactly 60 is
  // too short to count.
  expect([-61, 61, -60].map((dx) => swipeTarget(1, 3, dx, false))).toEqual([2, 0, null]);
  // Read from right to left, the same movements lead the other way.
  expect([-61, 61].map((dx) => swipeTarget(1, 3, dx, true))).toEqual([0, 2]);
  // Index 2 is the last of three, so there is nothing to go forward to.
  expect(swipeTarget(2, 3, -90, false)).toBeNull();
  // From card 2 the way on to 3 is blocked while it holds the learner, but the way back to 1 stays
  // open.
  expect([guardSwipe(3, 2, true), guardSwipe(1, 2, true)]).toEqual([
    { to: null, blocked: true },
    { to: 1, blocked: false },
  ]);
});

test('a video holds until it was watched once; a broken one does not', () => {
  // The player reported no end here, so position and duration have to decide.
  const left = { ended: false, failed: false, duration: 10 };
  const start = initialVideoState();
  const half = finishSession(start, 'v', { ...left, pos: 4 });
  expect([start, half.state].map((state) => videoGate(true, state, 'v'))).toEqual(['play', 'resume']);
  // 9.5 of 10 seconds is enough to count as watched. The position goes back to 0, so the next play
  // starts from the beginning.
  const seen = finishSession(half.state, 'v', { ...left, pos: 9.5 });
  expect([seen.advance, videoGate(true, seen.state, 'v'), seen.state.pos.get('v')]).toEqual([true, 'free', 0]);
  // Watching it again does not move the lesson on a second time.
  expect(finishSession(seen.state, 'v', { ...left, pos: 10 }).advance).toBe(false);
  // A failure opens the way without moving on by itself, so a broken video cannot keep the learner
  // on its card.
  const broken = finishSession(start, 'v', { ...left, pos: 0, failed: true });
  expect([broken.advance, videoGate(true, broken.state, 'v')]).toEqual([false, 'free']);
  // 9.49 falls just short of the end, and with a duration of 0 no position counts as the end.
  expect([reachedEnd(9.49, 10), reachedEnd(50, 0)]).toEqual([false, false]);
});

test('a dragged step changes places half a row on, and stays in the list', () => {
  const order = ['a', 'b', 'c', 'd'];
  // Rows are 76 apart: 37 / 76 rounds to place 0 and 38 / 76 to place 1, while 900 is held at the
  // last row's top, 3 * 76 = 228.
  expect([37, 38, 900].map((top) => draggedTo(order, 'a', top, 76))).toEqual([
    { y: 37, order },
    { y: 38, order: ['b', 'a', 'c', 'd'] },
    { y: 228, order: ['b', 'c', 'd', 'a'] },
  ]);
  // b is already at place 1, so the same array comes back and nothing has to be rearranged.
  expect(draggedTo(order, 'b', 38, 76).order).toBe(order);
});

test('the results tell what the server has scored, and lead to the certificate', () => {
  // Without items the lesson begins in `finishing`, where the reducer accepts a finish at once.
  const state = initialPlayer(lesson(), 0);
  const result = FinishResultSchema.parse({
    points_awarded: [{ points: 30 }, { points: 20 }],
    correct: 4,
    questions: 5,
    streak: { current: 0 },
    badges_new: ['flawless', 'from_next_year'],
    course: { passed: true, certificate: { id: 'c1' } },
  });
  const done = resultsVM(ctx, playerReducer(state, { type: 'finished', outcome: { kind: 'done', result } }), null);
  // The unknown badge is left out, as the list must match in length too.
  expect(done).toMatchObject({ badges: [{ code: 'flawless' }], course: { target: '/training/certificate/c1' } });
  const values = done && 'tiles' in done ? done.tiles.map(({ value }) => stripIsolates(value)) : [];
  // The two awards add up to 50, and a streak of 0 still has its tile.
  expect(values).toEqual(['+50', '4 of 5', '0']);

  const queued = resultsVM(ctx, playerReducer(state, { type: 'finished', outcome: { kind: 'queued' } }), null);
  // Before the server has scored there is one tile, a note, and no course to lead to.
  expect(queued).toMatchObject({ tiles: [{ key: 'xp' }], note: expect.any(String), course: null });
});
