import { expect, test } from 'vitest';

import { baghdadNow } from './baghdadNow';

test('after 21:00 UTC a paper bears the next day', () => {
  expect(baghdadNow(Date.UTC(2026, 0, 31, 21, 30))).toBe('2026-02-01T00:30:00');
});
