import { refreshReads } from '@/core/feature/cachedQuery';
import { isBffError } from '@/core/net/BffError';
import { pathOf } from '@/core/net/paths';

import { tell } from '../../data/get';
import { foundersKeys } from '../../data/keys';
import { type Removal, useRemoval } from '../../data/useRemoval';
import type { FlaggedReport } from './parse';

/** The report as it is once the visit was fined. */
export function withoutFlag(report: FlaggedReport, flagId: string): FlaggedReport {
  const fined = report.visits.find(({ flag_id: id }) => id === flagId);
  if (!fined) return report;
  const { total, reps, visits } = report;
  return {
    ...report,
    total: total && total - 1,
    visits: visits.filter(({ flag_id: id }) => id !== flagId),
    reps: reps.flatMap((rep) => {
      const count = rep.employee_id === fined.rep.employee_id ? rep.count - 1 : rep.count;
      return count > 0 ? Object.assign({}, rep, { count }) : [];
    }),
  };
}

const CHANGED = [foundersKeys.report('flagged'), foundersKeys.report('field'), foundersKeys.hub, foundersKeys.drill];

/** Fines a visit at once. It comes back when that fails, unless somebody else has reviewed it meanwhile. */
export function useFlagFine(report: FlaggedReport | undefined): Removal {
  return useRemoval({
    remove(id) {
      const version = report?.visits.find(({ flag_id: flag }) => flag === id)?.version ?? null;
      return tell('POST', pathOf('/founders/flags', id, 'fine'), version === null ? {} : { version });
    },
    refresh: () => Promise.all(CHANGED.map((key) => refreshReads(key))),
    isGone: (error) => isBffError(error) && error.status === 409,
  });
}
