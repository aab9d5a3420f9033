import { dayOf, type JsonRecord, membersOf, recordsOf, textOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { useViewAs } from '@/core/session/view-as/viewAs';

import { useFieldUser } from '../../base/fieldUser';
import { callRpc } from '../../base/hosted';
import { localDateStr, localMidnight } from '../../base/localDays';

function suggestionOf(row: JsonRecord) {
  const { client_id, ...rest } = membersOf(row, textOf, ['client_id', 'client_name', 'arabic_name', 'reason']);
  const day = dayOf(row['suggested_date']);
  return client_id && day ? { client_id, suggested_date: day, ...rest } : null;
}
export type PlanSuggestion = NonNullable<ReturnType<typeof suggestionOf>>;

export const fetchSuggestedPlan = async (from: string, to: string, maxPerDay = 10): Promise<PlanSuggestion[]> =>
  recordsOf(
    await callRpc('crm_suggest_plan', { p_from: from, p_to: to, p_max_per_day: maxPerDay }, { reads: true }),
    suggestionOf,
  );

async function fetchUrgency(): Promise<Record<string, string | null>> {
  const suggestions = await fetchSuggestedPlan(localDateStr(), localDateStr(localMidnight(undefined, 13)), 50);
  return Object.fromEntries(suggestions.toReversed().map(({ client_id, reason }) => [client_id, reason]));
}

/** The reason of each client's first suggestion in the next two weeks. */
export function useClientUrgency() {
  const { id, enabled } = useFieldUser();
  const isViewing = useViewAs(({ active }) => active);
  return useQueryRead({
    queryKey: ['planned-visits', 'urgency', id],
    queryFn: fetchUrgency,
    enabled: enabled && !isViewing,
    staleTime: 300_000,
  });
}
