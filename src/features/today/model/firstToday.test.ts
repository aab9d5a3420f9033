import { expect, test } from 'vitest';

import { firstTodayRecordToWrite, isFirstToday, parseFirstTodayRecord } from './firstToday';

const day = { stored: null, employeeId: '7', today: '2026-03-10', needs: 0, setupDone: true };
const mine = { employeeId: '7', day: '2026-03-10' };

test('the first day lasts until midnight and never comes back, also when there was something to do', () => {
  expect([isFirstToday(day), isFirstToday({ ...day, stored: mine })]).toEqual([true, true]);
  expect(isFirstToday({ ...day, stored: mine, today: '2026-03-11' })).toBe(false);
  expect([isFirstToday({ ...day, needs: 1 }), isFirstToday({ ...day, setupDone: false })]).toEqual([false, false]);
  expect(firstTodayRecordToWrite({ ...day, needs: 1 })).toEqual(mine);
  expect(firstTodayRecordToWrite({ ...day, stored: mine })).toBeNull();
  expect(firstTodayRecordToWrite({ ...day, stored: { ...mine, employeeId: '8' } })).toEqual(mine);
  expect(['{"employeeId":"7","day":"2026-03-10"}', '{"day":"today"}', 'x', null].map(parseFirstTodayRecord)).toEqual([
    mine,
    null,
    null,
    null,
  ]);
});
