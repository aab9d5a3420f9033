/*
 * Carries payroll requests for both reads and writes, and keeps the home card's cache in step with
 * their answers. `requestPage` returns the raw body, so a caller parses it itself, and
 * `payrollRoad` wraps the same call as a way for writes to travel.
 */
import { putRead } from '@/core/feature/cachedQuery';
import { callApi } from '@/core/feature/callApi';
import { failureOf } from '@/core/feature/failureOf';
import { employeeTurn } from '@/core/feature/perOwner';
import type { Road } from '@/core/feature/roads';
import { queryClient } from '@/core/storage/queryCache';

import { OWNER_PAYROLL_PATH } from '../../links';
import { parsePayroll } from './payrollPage';
import { PAYROLL_HOME_KEY, PAYROLL_TIMEOUT } from './usePayrollHome';

/** Today's card shows the newest page of its own month, whoever has asked for it. */
export async function requestPage(method: string, path: string, sent?: object): Promise<unknown> {
  // Compared again after the wait, so that an answer from an earlier turn is not stored for the
  // present one.
  const turn = employeeTurn();
  const body = await callApi(method, path, sent, PAYROLL_TIMEOUT);
  const page = parsePayroll(body);
  const home = parsePayroll(queryClient.getQueryData([...PAYROLL_HOME_KEY, OWNER_PAYROLL_PATH]));
  if (page && page.month === home?.month && turn === employeeTurn())
    putRead(PAYROLL_HOME_KEY, OWNER_PAYROLL_PATH, body);
  return body;
}

/**
 * A failed request resolves to its failure and does not reject, so the caller tells the outcomes
 * apart by the value.
 */
export const payrollRoad: Road = (...write) =>
  requestPage(...write).then((body) => ({ kind: 'ok', body }) as const, failureOf);
