import type { Span } from '@/core/feature/isStillOf';
import { flagOf, type JsonRecord, membersOf, numberOf, recordOf, recordsOf, textOf } from '@/core/feature/parse';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { authedFetch } from '@/core/net/direct';

function rosterRowOf(row: JsonRecord) {
  if (typeof row['rep_id'] !== 'string') return null;
  return {
    rep_id: row['rep_id'],
    full_name: textOf(row['full_name']) ?? '',
    last_visit_at: textOf(row['last_visit_at']),
    achievement_pct: numberOf(row['achievement_pct']),
    ...membersOf(row, flagOf, ['on_shift', 'under_calling']),
    ...membersOf(row, (value) => Number(value) || 0, [
      'visits_today',
      'actual_visits',
      'expected_visits',
      'days_worked',
      'total_shifts',
    ]),
    hasOpenDay: Object.values(recordOf(row['days'])).some((day) => recordOf(day)['open'] === true),
  };
}
export type RosterRow = NonNullable<ReturnType<typeof rosterRowOf>>;

const parse = (body: unknown): RosterRow[] => recordsOf(recordOf(body)['roster'], rosterRowOf);

/** The manager's representatives: their month, and what they do today. */
export const useTeamRoster = (of: Span = 'month') =>
  useCachedRead(['team-roster'], '/functions/v1/app-team', {
    parse,
    of,
    staleTime: 300_000,
    get: (path) => authedFetch(path),
  });
