import { useEffect } from 'react';

import { todayKv } from '@/core/feature/todayKv';
import { baghdadDay } from '@/core/format/days';
import { useAuthStore } from '@/core/session/sessionStore';

import {
  FIRST_TODAY_KEY,
  firstTodayRecordToWrite,
  isFirstToday,
  parseFirstTodayRecord,
  setupDoneForFirstToday,
} from './firstToday';
import type { TodayData } from './todayData';

/** Whether the employee has set up the phone today. Null asks for nobody, and leaves no mark. */
export function useFirstToday(data: TodayData | null, now: number): boolean {
  const inputs = {
    stored: data && parseFirstTodayRecord(todayKv.get(FIRST_TODAY_KEY)),
    employeeId: data?.employee.employee_id ?? null,
    today: baghdadDay(now),
    needs: data?.needsYou.length ?? 0,
    setupDone: useAuthStore(setupDoneForFirstToday),
  };
  const record = firstTodayRecordToWrite(inputs);
  const text = record && JSON.stringify(record);
  useEffect(() => {
    if (text) todayKv.set(FIRST_TODAY_KEY, text);
  }, [text]);
  return isFirstToday(inputs);
}
