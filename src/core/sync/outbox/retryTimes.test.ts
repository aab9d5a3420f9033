import { expect, test } from 'vitest';

import { backoffMs, dueAt } from './retryTimes';

const NOW = Date.UTC(2026, 3, 5);
const at = (ms: number) => new Date(NOW + ms).toISOString();

test.each([
  ['a fresh row', { attempt_count: 0, updated_at: at(0), next_attempt_at: null }, 0],
  ['a failed row', { attempt_count: 2, updated_at: at(-1000), next_attempt_at: null }, NOW - 1000 + backoffMs(2)],
  ['the later of two times', { attempt_count: 1, updated_at: at(0), next_attempt_at: at(90_000) }, NOW + 90_000],
  ['times that cannot be read', { attempt_count: 3, updated_at: 'x', next_attempt_at: 'y' }, 0],
  ['a clock that was set back', { attempt_count: 9, updated_at: at(1), next_attempt_at: at(99_000_000) }, 0],
])('%s', (_, row, due) => {
  expect(dueAt(row, NOW)).toBe(due);
});
