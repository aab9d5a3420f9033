import { useSyncExternalStore } from 'react';

import { createEmitter } from '@/core/async/emitter';
import { todayKv } from '@/core/feature/todayKv';

import { isMonth } from './links';

const OPENED_MONTH_KEY = 'opened-payslip-month';

const changes = createEmitter();

function openedMonth(): string | null {
  const month = todayKv.get(OPENED_MONTH_KEY);
  return isMonth(month) ? month : null;
}

/** Only ever moves forward: a look at an old payslip must not bring the banner of the newest back. */
export function recordOpenedMonth(month: string): void {
  if (!isMonth(month) || month <= (openedMonth() ?? '')) return;
  todayKv.set(OPENED_MONTH_KEY, month);
  changes.emit();
}

/** The newest month whose payslip the employee has opened. */
export const useOpenedPayslipMonth = (): string | null => useSyncExternalStore(changes.on, openedMonth, openedMonth);
