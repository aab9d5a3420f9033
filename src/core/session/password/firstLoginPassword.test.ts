import { expect, test } from 'vitest';

import { dropFirstLoginPassword, heldFirstLoginPassword, holdFirstLoginPassword } from './firstLoginPassword';

test('a temporary password is held for ten minutes, for one employee in one session', () => {
  const held = (now: number, employee = '7', generation = 3) => heldFirstLoginPassword(employee, generation, now);
  holdFirstLoginPassword('7', 'pw', 3, 1000);
  expect([held(1000, '8'), held(1000, '7', 4), held(601_000), held(601_001), held(601_000)]).toEqual([
    null,
    null,
    'pw',
    null,
    null,
  ]);
  holdFirstLoginPassword('7', 'pw', 3, 1000);
  expect([held(999), held(1000)]).toEqual([null, null]); // the clock was set back
  holdFirstLoginPassword('7', 'pw', 3, 1000);
  dropFirstLoginPassword();
  expect(held(1000)).toBeNull();
});
