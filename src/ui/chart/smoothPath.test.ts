import { expect, test } from 'vitest';

import { smoothPath } from './smoothPath';

test('the curve passes through every point, and at its ends leans on the end itself', () => {
  const points = [0, 12, 6].map((y, at) => ({ x: 6 * at, y }));
  expect(smoothPath(points)).toBe('M 0,0 C 1,2 4,11 6,12 C 8,13 11,7 12,6');
  expect(smoothPath(points.slice(0, 1))).toBe('');
});
