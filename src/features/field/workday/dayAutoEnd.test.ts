import { expect, test } from 'vitest';

import { shouldAutoEndDay } from './dayAutoEnd';

test.each([
  ['2026-04-05T22:00:00Z', '2026-04-06T00:30:00Z', false], // one day in Baghdad, two in UTC
  ['2026-04-06T05:00:00Z', '2026-04-06T20:59:00Z', true],
  ['2026-04-06T05:00:00Z', '2026-04-04T12:00:00Z', false],
  ['sometime', '2026-04-06T20:59:00Z', false],
])('a day that began %s is over at %s: %s', (shiftStartedAt, now, isOver) => {
  expect(shouldAutoEndDay({ shiftStartedAt, now: Date.parse(now), hasOpenVisit: false })).toBe(isOver);
});
