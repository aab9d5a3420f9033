/*
 * Keeps the owner's current payroll page at hand for the home card, and reads it again at
 * intervals while the card is looked at. The key and timeout are shared with the request code,
 * which writes newer pages into the same cache entry.
 */
import { useEffect, useEffectEvent } from 'react';

import { realReadPorts } from '@/core/feature/readPorts';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { useIsLookedAt } from '@/core/feature/useInView';
import { clock } from '@/platform/clock/clock';

import { OWNER_PAYROLL_PATH } from '../../links';
import { parsePayroll, type PayrollPage } from './payrollPage';

export const PAYROLL_HOME_KEY = ['owner', 'payroll-home'] as const;
export const PAYROLL_TIMEOUT = { timeoutMs: 30_000 } as const;
const READ_EVERY_MS = 120_000;

const get = (path: string) => realReadPorts.request('GET', path, undefined, PAYROLL_TIMEOUT);

/** The open month, from its offline copy at first. */
export function usePayrollHome(): PayrollPage | null {
  const read = useCachedRead(PAYROLL_HOME_KEY, OWNER_PAYROLL_PATH, { parse: parsePayroll, staleTime: 60_000, get });
  const isLookedAt = useIsLookedAt();
  const readAgain = useEffectEvent(() => void read.refetch());
  // The result of `clock.every` serves as the effect's cleanup, so the timer ends when the card is
  // out of view. `readAgain` is an effect event and needs no place in the dependencies.
  useEffect(() => (isLookedAt ? clock.every(READ_EVERY_MS, () => readAgain()) : undefined), [isLookedAt]);
  return read.data ?? null;
}
