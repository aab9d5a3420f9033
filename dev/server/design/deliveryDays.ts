/*
 * Works out from the open requests which days a requester can still have. Each call counts the
 * bookings once, and both the refusal of a single day and the calendar rest on that count, so a
 * request added later needs a new call.
 */
import { addDays, isRealDate } from '@/core/format/days';

import type { State } from '../area';
import { daysIn, isWorkday } from '../company/calendar';
import { designPoolOf } from '../company/designPool';
import type { Person } from '../people';
import { dayAt, momentAt } from '../sampleTime';
import { designRequestsOf, dueDay, isOpen } from './designRequest';
import { poolMember } from './rights';

const HORIZON_DAYS = 60;
export const PLACES_A_DAY = 3;

/** Which days the studio can promise this requester, counted from the open requests. */
export function deliveryDays(state: State, person: Person) {
  const today = dayAt(state);
  const days = daysIn({ from: today, to: addDays(today, HORIZON_DAYS) });
  // Ready posts take no place, and a request that awaits a new date gives its place back.
  const booked = designRequestsOf(state).filter(
    (request) => isOpen(request) && request.kind !== 'ready' && request.status !== 'needs_new_date',
  );
  // Somebody outside the pool has no share to use up. Inside it, 50 percent of 3 places is 1.5 and
  // gives 1; 20 percent would give 0 and is lifted to 1.
  const share = poolMember(state, person.id)
    ? Math.max(1, Math.floor((PLACES_A_DAY * designPoolOf(state).pool_share_pct) / 100))
    : Infinity;
  const on = (day: string) => booked.filter((request) => dueDay(request) === day);
  const full_days = days.filter((day) => on(day).length >= PLACES_A_DAY);
  const share_days = days.filter((day) => on(day).filter(({ requester }) => requester === person).length >= share);
  const after_cutoff = state.now() >= momentAt(state, 0, '14:00');

  /** Null when the day can be had. */
  function refusalOf(day: unknown, leadDays: number): string | null {
    // The first rule that fits names the refusal, so 'team_full' wins over 'share_used'. With 3
    // lead days on the 10th, the 12th is 'lead_time' and the 13th passes this last rule.
    if (typeof day !== 'string' || !isRealDate(day) || day < today) return 'past';
    if (!isWorkday(day)) return 'day_off';
    if (day === today && after_cutoff) return 'after_cutoff';
    if (full_days.includes(day)) return 'team_full';
    if (share_days.includes(day)) return 'share_used';
    if (!days.includes(day)) return 'beyond';
    return day < addDays(today, leadDays) ? 'lead_time' : null;
  }
  const firstBut = (taken: readonly string[]) => days.find((day) => !taken.includes(day)) ?? null;

  return {
    refusalOf,
    earliest: (leadDays: number) => days.find((day) => !refusalOf(day, leadDays)) ?? null,
    calendar: {
      today,
      after_cutoff,
      full_days,
      share_days,
      off_days: days.filter((day) => !isWorkday(day)),
      team_earliest: firstBut(full_days),
      share_earliest: firstBut(share_days),
      horizon_end: days.at(-1),
    },
  };
}
