import { useMemo } from 'react';

import { useFieldRead } from '../../reading/useFieldRead';
import { parseSelfSummary, summaryPath } from '../../reading/visitsSummary';
import { useFieldContext } from '../../useFieldContext';
import { type MonthGoal, monthGoal } from '../model/monthGoal';

/** The employee's own goal of a month; null while it is not known. */
export function useMonthGoal(period: string): MonthGoal | null {
  const context = useFieldContext();
  // a manager who does not name themselves is answered with the team
  const path = context.gated
    ? null
    : summaryPath(period, context.viewer.scope === 'self' ? null : context.viewer.employeeId);
  const { data } = useFieldRead(path, { parse: parseSelfSummary, optional: true });
  return useMemo(() => data && monthGoal(data), [data]);
}
