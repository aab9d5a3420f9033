import { expect, test, vi } from 'vitest';

import { createEmitter } from '@/core/async/emitter';
import { isolate } from '@/core/format/bidi';
import { TABS } from '@/core/nav/tabs';

import { tabA11y } from './tabA11y';
import {
  approvalsBadgeCount,
  createInboxBadgeStore,
  formatBadge,
  inboxBadgeCountWithLocal,
  NO_BADGE,
  readInboxBadge,
} from './tabBadges';

const body = (unread?: unknown, waiting?: unknown) => ({
  counts: { inbox_unread: unread, approvals_waiting: waiting },
});

test.each([
  [5, '5'],
  [7.9, '7'],
  [99, '99'],
  [99.5, '99+'],
  [100, '99+'],
])('%s is drawn as %s', (count, text) => {
  expect(formatBadge(count)).toBe(isolate(text));
});

test('what was read or decided here counts at once, each against its own', () => {
  const counts = [0, 2, 4, -1].map((read) => inboxBadgeCountWithLocal(body(3, 2), read));
  expect([...counts, approvalsBadgeCount(body(3, 2))]).toEqual([5, 3, 2, 5, 2]);
  const decided = [1, 3].flatMap((here) => [
    inboxBadgeCountWithLocal(body(3, 2), 1, here),
    approvalsBadgeCount(body(3, 2), here),
  ]);
  expect(decided).toEqual([3, 1, 2, 0]);
  expect([inboxBadgeCountWithLocal(body('3', 2), 1), inboxBadgeCountWithLocal(body(3), 1)]).toEqual([2, 2]);
  const unknown = [null, {}, body(), body(-1, Infinity), body('7', Number.NaN)];
  expect(unknown.map((each) => inboxBadgeCountWithLocal(each, 0))).toEqual([null, null, null, null, null]);
});

test('nothing is shown of a locked vault, and a count of 0 is known', () => {
  const read = (answer: () => { locked: boolean; body: unknown }) => readInboxBadge({ read: answer });
  expect(read(() => ({ locked: true, body: body(3) }))).toBe(NO_BADGE);
  expect(
    read(() => {
      throw new Error('closed');
    }),
  ).toBe(NO_BADGE);
  expect(read(() => ({ locked: false, body: body(0, 0) }))).toEqual({ text: null, count: 0 });
});

test('the store follows its source only while somebody looks, and tells only changes', () => {
  const stored = createEmitter();
  let now = body(1);
  let following = 0;
  const store = createInboxBadgeStore({
    read: () => ({ locked: false, body: now }),
    subscribe(listener) {
      following += 1;
      const stop = stored.on(listener);
      return () => {
        following -= 1;
        stop();
      };
    },
  });
  now = body(2);
  stored.emit();
  expect([store.getSnapshot().count, following]).toEqual([1, 0]);
  const listener = vi.fn();
  const stops = [store.subscribe(listener), store.subscribe(vi.fn())];
  expect([store.getSnapshot().count, following]).toEqual([2, 1]);
  now = body(2, 0);
  stored.emit();
  expect(listener).toHaveBeenCalledTimes(1); // the first look, no change since
  now = body(2, 1);
  stored.emit();
  expect([listener.mock.calls.length, store.getSnapshot().count]).toEqual([2, 3]);
  for (const stop of [...stops, ...stops]) stop();
  expect(following).toBe(0);
});

test('a screen reader hears the counts', () => {
  const t = (key: string, values?: object) => [key, ...Object.values(values ?? {})].join(' ');
  const labels = [0, 3].flatMap((count) =>
    TABS.map((tab) => tabA11y(tab, false, { text: null, count }, t).accessibilityLabel),
  );
  expect(labels).toEqual([
    'common.today',
    'common.services',
    'common.tab_inbox_unread_a11y 0',
    'common.me',
    'common.today, inbox.waiting_count_a11y 3',
    'common.services',
    'common.tab_inbox_unread_a11y 3',
    'common.me',
  ]);
});
