import { type JsonRecord, membersOf, numberOf, recordOf, recordsOf, textOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';

import { useFieldUser } from '../../base/fieldUser';
import { callRpc, readRows } from '../../base/hosted';
import { localDateStr, localMidnight } from '../../base/localDays';

const clientOf = (row: unknown) =>
  membersOf(recordOf(row), textOf, ['name', 'arabic_name', 'client_type', 'speciality']);

const actionOf = (row: JsonRecord) =>
  typeof row['client_id'] === 'string'
    ? {
        client_id: row['client_id'],
        client: clientOf(row),
        province_code: textOf(row['province_code']),
        days: numberOf(row['days_since_visit']),
      }
    : null;

/** Whom the server would visit next, in its order. */
export function useNextBestActions(limit = 30) {
  const { id, enabled } = useFieldUser();
  const queryFn = async () =>
    recordsOf(await callRpc('crm_rep_nba', { p_rep_id: id, p_limit: limit }, { reads: true }), actionOf);
  return useQueryRead({ queryKey: ['nba', id, limit], queryFn, enabled, staleTime: 300_000 }, { of: 'day' });
}

async function fetchUpcoming(repId: string) {
  const rows = await readRows('crm_visits', {
    select: 'id,client_id,next_visit_at,client:crm_clients(id,name,arabic_name,client_type,speciality)',
    rep_id: `eq.${repId}`,
    next_visit_at: `gte.${localMidnight().toISOString()}`,
    and: '(next_visit_at.not.is.null)',
    order: 'next_visit_at.asc',
    limit: 100,
  });
  const seen = new Set<string>();
  return recordsOf(rows, (row) => {
    const [id, at] = [textOf(row['client_id']), new Date(textOf(row['next_visit_at']) ?? '')];
    if (!id || Number.isNaN(at.getTime()) || seen.has(id)) return null;
    seen.add(id);
    return { client_id: id, day: localDateStr(at), client: clientOf(row['client']) };
  });
}

/** The next visits that earlier ones have named: each client once, with its earliest. */
export function useUpcomingVisits() {
  const { id, enabled } = useFieldUser();
  return useQueryRead({
    queryKey: ['crm-upcoming-visits', id],
    queryFn: () => fetchUpcoming(id),
    enabled,
    staleTime: 60_000,
  });
}
