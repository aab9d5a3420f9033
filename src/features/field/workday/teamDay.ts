import { dayOf, listOf, numberOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import type { BilingualName } from '@/core/format/names';
import { withQuery } from '@/core/net/paths';

import { crmBff } from '../base/crmBff';
import { useFieldUser } from '../base/fieldUser';
import { MY_DAY_KEYS } from './myDayKeys';

export interface TeamMemberDay {
  readonly employee_id: string;
  readonly name: BilingualName | null;
  readonly started_at: string | null;
  readonly ended_at: string | null;
  readonly visits_app: number;
  /** Those that the outside service reports. */
  readonly visits_repzo: number;
  readonly flagged: number;
  readonly missed: number;
}

export interface MissedVisit {
  readonly client_id: string;
  /** In Arabic. */
  readonly client_name: string | null;
  readonly client_name_en: string | null;
  readonly client_type: string | null;
  /** The client's class. */
  readonly client_tag: string | null;
  readonly planned_on: string | null;
  readonly days: number | null;
}

function parseMember(value: unknown): TeamMemberDay | null {
  const row = recordOf(value);
  const id = textOf(row['employee_id']);
  const count = (name: string) => numberOf(row[name]) ?? 0;
  if (!id) return null;
  return {
    employee_id: id,
    name: wordsOf(row['name']),
    started_at: textOf(row['started_at']),
    ended_at: textOf(row['ended_at']),
    visits_app: count('visits_app'),
    visits_repzo: count('visits_repzo'),
    flagged: count('flagged'),
    missed: count('missed'),
  };
}

function parseMissed(value: unknown): MissedVisit | null {
  const row = recordOf(value);
  const id = textOf(row['client_id']);
  if (!id) return null;
  return {
    client_id: id,
    client_name: textOf(row['client_name']),
    client_name_en: textOf(row['client_name_en']),
    client_type: textOf(row['client_type']),
    client_tag: textOf(row['client_tag']),
    planned_on: dayOf(row['planned_on']),
    days: numberOf(row['days']),
  };
}

const readItems = async (path: string): Promise<unknown> => recordOf(await crmBff(path))['items'];

/** The day of everybody below a leader. `refetch` also works while it is not enabled. */
export function useTeamToday(enabled: boolean) {
  const user = useFieldUser();
  const query = {
    queryKey: [...MY_DAY_KEYS.team, user.id],
    queryFn: async () => listOf(await readItems('/field/team-today'), parseMember),
    enabled: enabled && user.enabled,
    staleTime: 60_000,
    refetchInterval: 120_000,
  };
  return useQueryRead(query, { of: 'day' });
}

export function useMissedPlan(employeeId: string | null) {
  const path = withQuery('/field/plan/missed', { employee_id: employeeId });
  return useQueryRead({
    queryKey: [...MY_DAY_KEYS.missed, employeeId],
    queryFn: async () => listOf(await readItems(path), parseMissed),
    enabled: useFieldUser().enabled && Boolean(employeeId),
    staleTime: 30_000,
  });
}
