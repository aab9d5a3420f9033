/*
 * Counts a rep's planned visits of one week and how many of them are done, in a cached read keyed
 * by rep and first day.
 */
import { useState } from 'react';

import { useQueryRead } from '@/core/feature/useQueryRead';

import { readRows } from '../base/hosted';
import { localDateStr } from '../base/localDays';
import { planFilter } from './data/ownPlan';
import { rangeAround } from './model/planDays';

/** The server's rows of the week in which the screen was opened. */
export function useRepPlannedWeek(repId: string) {
  // The initialiser runs once per mount, so a screen left open past midnight keeps its week and
  // its query key.
  const [{ from, to }] = useState(() => rangeAround(localDateStr(), 'week'));
  async function queryFn() {
    const rows = await readRows('crm_planned_visits', { select: 'status', ...planFilter(repId, from, to) });
    return { planned: rows.length, done: rows.filter(({ status }) => status === 'done').length };
  }
  // An empty `repId` keeps the query off, so no rows are asked for without a rep.
  return useQueryRead({
    queryKey: ['planned-visits', 'week-summary', repId, from],
    queryFn,
    enabled: repId !== '',
    staleTime: 60_000,
  });
}
