import { expect, test } from 'vitest';

import { agrees } from './agrees';

test.each([
  ['more than was sent', { id: 7, note: 'x' }, { note: 'x' }, true],
  ['another value', { note: 'x' }, { note: 'y' }, false],
  ['nothing of it', { id: 7 }, { note: 'x' }, null],
  ['nothing of it, and something else wrong', { id: 7 }, { note: 'x', id: 8 }, false],
  ['no note, and none was sent', { id: 7, note: '' }, { note: null }, true],
  ['a note where none was sent', { note: 'x' }, { note: undefined }, false],
  ['an amount as a text', { iqd: '5000.00' }, { iqd: 5000 }, true],
  ['the same moment in another zone', { at: '2026-01-05T09:00:00+03:00' }, { at: '2026-01-05T06:00:00.000Z' }, true],
  ['a day with a time', { day: '2026-01-05T00:00:00' }, { day: '2026-01-05' }, true],
  ['lines in another order', { lines: [{ no: 2 }, { no: 1 }] }, { lines: [{ no: 1 }, { no: 2 }] }, true],
  ['a line too many', { lines: [{ no: 1 }, { no: 2 }] }, { lines: [{ no: 1 }] }, false],
  ['lines that do not say enough', { lines: [{ id: 1 }] }, { lines: [{ no: 1 }] }, null],
])('a record that says %s', (_, there, sent, answer) => {
  expect(agrees(there, sent)).toBe(answer);
});
