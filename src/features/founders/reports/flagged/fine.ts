import { refreshReads } from '@/core/feature/cachedQuery';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { appApi, type Road } from '@/core/feature/roads';
import { pathOf } from '@/core/net/paths';

import { foundersKeys } from '../../data/keys';
import { OVERTAKEN, type Removal, useRemoval } from '../../data/useRemoval';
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

/** An alert on Today counts the flagged visits too. */
const CHANGED = [
  foundersKeys.report('flagged'),
  foundersKeys.report('field'),
  foundersKeys.hub,
  foundersKeys.drill,
  foundersKeys.today,
];

const unlessReviewed: Road = async (...write) => {
  const outcome = await appApi(...write);
  return outcome.kind === 'conflict' ? { kind: 'ok', body: OVERTAKEN } : outcome;
};

/** Without a version nobody checks whether it was changed meanwhile. */
export const fineFlag = (id: string, version: number | null): OnlineWrite => ({
  method: 'POST',
  path: pathOf('/founders/flags', id, 'fine'),
  body: version === null ? {} : { version },
  repeat: 'harmless',
  via: unlessReviewed,
});

/** Fines a visit at once. It comes back when that fails, unless somebody else has reviewed it meanwhile. */
export const useFlagFine = (report: FlaggedReport | undefined): Removal =>
  useRemoval({
    remove: (id) => fineFlag(id, report?.visits.find(({ flag_id: flag }) => flag === id)?.version ?? null),
    refresh: () => Promise.all(CHANGED.map((key) => refreshReads(key))),
  });
