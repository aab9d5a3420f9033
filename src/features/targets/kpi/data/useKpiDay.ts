/*
 * Gives the employee's month from the bootstrap, with a state that says whether it can be shown.
 * `parseKpiDay` picks the figures out of the untyped body, and the hook reads them through the
 * snapshot and fetches when there are none.
 */
import { useEffect, useEffectEvent } from 'react';

import { recordOf, textOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { createSnapshotSource } from '@/core/feature/snapshotSource';
import { todayVariant } from '@/core/feature/todayVariant';
import { useCtx } from '@/core/feature/useCtx';
import { useSnapshot } from '@/core/feature/useSnapshot';

import { parseKpi } from '../../monthKpi';
import { teamPiecesOf } from '../../teamPieces';

/** What the bootstrap knows of the employee's month. */
function parseKpiDay(bootstrapBody: unknown) {
  const { employee: person, today: day } = recordOf(bootstrapBody);
  const [employee, today] = [recordOf(person), recordOf(day)];
  // Null counts as missing, so a body without an employee makes the hook fetch.
  if (!textOf(employee['employee_id'])) return null;
  const { kind, data } = recordOf(today['performance']);
  // Other kinds of performance leave `team` null, whatever their data holds.
  const { team_pieces: pieces, period } = recordOf(kind === 'team_status' ? data : null);
  return {
    variant: todayVariant(employee, kind),
    kpi: parseKpi(today['kpi']),
    team: pieces ? { pieces: teamPiecesOf(recordOf(pieces)), period: textOf(period) } : null,
  };
}

const source = createSnapshotSource(realReadPorts, { parse: parseKpiDay, collections: () => [], lists: () => ({}) });

/** The month as the phone has it. */
export function useKpiDay() {
  const { snapshot, fetch, refresh, now } = useSnapshot('kpi', source, null);
  const day = snapshot.gated ? null : snapshot.data;
  // A gated snapshot is not missing: it shows as locked and starts no fetch.
  const isMissing = !snapshot.gated && !day;
  // As an effect event, a new `refresh` does not run the effect again. After a failure `isMissing`
  // stays true, so nothing is repeated by itself.
  const fetchFirst = useEffectEvent(refresh);
  useEffect(() => {
    if (isMissing) fetchFirst();
  }, [isMissing]);
  const without = fetch === 'error' ? 'error' : 'loading';
  return {
    ctx: useCtx(now),
    day,
    kpi: day?.kpi ?? null,
    state: snapshot.gated ? 'locked' : day ? 'ready' : without,
    refresh,
  } as const;
}
