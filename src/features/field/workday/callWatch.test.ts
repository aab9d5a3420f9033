import { expect, test } from 'vitest';

import { type CallWatchAnchor, step } from './callWatch';

const ANCHOR: CallWatchAnchor = {
  visitId: 'v',
  clientId: 'c',
  startedAt: 0,
  lat: 33,
  lng: 44,
  title: '',
  body: '',
  n: 1,
  far: 0,
  notified: false,
};

type Fix = readonly [metres: number, accuracy: number | null, minute: number];

/** Which of the fixes raise the reminder. */
function reminders(fixes: readonly Fix[], anchor = ANCHOR): number[] {
  return fixes.flatMap(([metres, accuracy, minute], at) => {
    const { next, remind } = step(anchor, { lat: 33 + metres / 111_195, lng: 44, accuracy, at: minute * 60_000 });
    anchor = next;
    return remind ? at : [];
  });
}

test.each<[string, Fix[], number[]]>([
  [
    'poor fixes say nothing',
    [
      [900, null, 3],
      [900, 51, 4],
    ],
    [],
  ],
  [
    'a far fix of the first two minutes counts',
    [
      [100, 10, 1],
      [100, 10, 2],
    ],
    [1],
  ],
  [
    'one very far fix is enough, once',
    [
      [250, 20, 1],
      [250, 20, 3],
      [900, 5, 4],
    ],
    [1],
  ],
  [
    'the error is taken off first',
    [
      [125, 50, 3],
      [125, 50, 4],
      [245, 50, 5],
    ],
    [],
  ],
  [
    'a fix in between starts the count anew',
    [
      [100, 10, 3],
      [70, 10, 4],
      [100, 10, 5],
      [100, 10, 6],
    ],
    [3],
  ],
  [
    'near fixes move the anchor',
    [
      [48, 10, 3],
      [100, 10, 4],
      [100, 10, 5],
    ],
    [],
  ],
])('%s', (_, fixes, raised) => {
  expect(reminders(fixes)).toEqual(raised);
});

test('a visit without a position takes its first good fix for it', () => {
  expect(
    reminders(
      [
        [900, 10, 3],
        [900, 10, 4],
        [0, 10, 5],
      ],
      { ...ANCHOR, lat: null, lng: null, n: 0 },
    ),
  ).toEqual([2]);
});
