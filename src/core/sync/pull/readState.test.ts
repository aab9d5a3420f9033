import { expect, test } from 'vitest';

import {
  cachedAnswerIsFresh,
  INITIAL,
  invalidAfter,
  invalidateSalesReads,
  onFetch,
  onOutcome,
  onPath,
  onPathFresh,
  type ReadOutcome,
  type ReadReducerState,
  readView,
  refocusNeedsFetch,
} from './readState';

const AT = '2026-04-05T06:00:00.000Z';
const answer = { body: 'A', receivedAt: AT };
const FRESH: ReadOutcome<string> = { kind: 'fresh', ...answer };
const shown: ReadReducerState<string> = onOutcome(onPath(INITIAL, '/a'), '/a', FRESH);

test('the answer in view stays, dimmed, until there is one for the next path', () => {
  expect(readView(onPath(INITIAL, '/a'), false)).toMatchObject({ status: 'loading', refreshing: true });
  const moved = onPath(shown, '/b');
  expect(readView(moved, false)).toEqual({
    status: 'ready',
    body: 'A',
    receivedAt: AT,
    dimmed: true,
    stale: false,
    refreshing: true,
  });
  expect(onOutcome(moved, '/a', FRESH)).toBe(moved);
  expect(readView(onOutcome(moved, '/b', { ...FRESH, body: 'B' }), false)).toMatchObject({ body: 'B', dimmed: false });
  expect(readView(onPath(moved, '/c', answer), false)).toMatchObject({ body: 'A', dimmed: false, refreshing: true });
  expect(readView(onPathFresh(moved, '/c', answer), false)).toMatchObject({ dimmed: false, refreshing: false });
  expect(readView(onPath(shown, null), false).refreshing).toBe(false);
});

test.each<[ReadOutcome['kind'], object, object]>([
  ['gated', { status: 'gated', body: null }, { status: 'offline_empty' }],
  ['not_served', { status: 'hidden', body: null }, { status: 'offline_empty' }],
  ['not_found', { status: 'not_found', body: null }, { status: 'offline_empty' }],
  ['forbidden', { status: 'forbidden', body: null }, { status: 'offline_empty' }],
  ['offline', { status: 'ready', body: 'A', stale: true }, { status: 'ready' }],
  ['error', { status: 'ready', body: 'A', stale: true }, { status: 'ready' }],
  ['invalid', { status: 'ready', body: 'A', stale: true, refused: true }, { status: 'ready' }],
])('after "%s", and when the phone then goes offline', (kind, view, later) => {
  const state = onOutcome(onFetch(shown), '/a', { kind } as ReadOutcome<string>);
  expect(readView(state, false)).toMatchObject({ ...view, refreshing: false });
  expect(readView(onOutcome(state, '/a', { kind: 'offline' }), false)).toMatchObject(later);
});

test('without any answer a failure has the screen to itself, and a closed gate hides all', () => {
  const after = (kind: 'offline' | 'error' | 'invalid') =>
    readView(onOutcome(onPath(INITIAL, '/a'), '/a', { kind }), false);
  expect([after('offline').status, after('error').status]).toEqual(['offline_empty', 'error']);
  expect(after('invalid')).toMatchObject({ status: 'error', refused: true });
  expect(readView(shown, true)).toMatchObject({ status: 'gated', body: null });
});

test('wrong fields are shown for the path that they belong to', () => {
  const fields = [{ field: 'from', code: 'past' }];
  const wrong = invalidAfter(null, '/a', { kind: 'invalid', fields }, '/a');
  expect(wrong).toEqual({ path: '/a', fields });
  expect(invalidAfter(wrong, '/a', FRESH, '/b')).toBe(wrong);
  expect(invalidAfter(wrong, '/b', FRESH, '/b')).toBe(wrong);
  expect(invalidAfter(wrong, '/a', FRESH, '/a')).toBeNull();
});

test('an answer is fresh for 90 seconds, unless sales data changed after it', () => {
  const at = Date.now() + 1; // after every change that another test has made
  const young = { receivedAt: new Date(at).toISOString() };
  const ages = [-1, 0, 89_999, 90_000];
  expect(ages.map((age) => cachedAnswerIsFresh(young, at + age))).toEqual([false, true, true, false]);
  expect(cachedAnswerIsFresh({ receivedAt: 'x' }, at)).toBe(false);
  const last = { path: '/a', at };
  expect([refocusNeedsFetch(null, '/a', at), refocusNeedsFetch(last, '/b', at)]).toEqual([true, true]);
  expect(ages.slice(1).map((age) => refocusNeedsFetch(last, '/a', at + age))).toEqual([false, false, true]);
  invalidateSalesReads(at);
  invalidateSalesReads(at - 1);
  expect([cachedAnswerIsFresh(young, at + 1), refocusNeedsFetch(last, '/a', at + 1)]).toEqual([false, true]);
});
