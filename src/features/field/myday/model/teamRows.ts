/*
 * Derives what a team list shows from the members' days: a status with its tone, totals over the
 * members, and a short label for a date.
 */
import { monthName } from '@/core/format/dates';
import { sumOf } from '@/core/format/sumOf';
import type { TextKey } from '@/core/lang/i18n';

import type { Tone } from '../../kit/ink';
import type { TeamMemberDay } from '../../workday/teamDay';

export const visitCount = (member: TeamMemberDay): number => member.visits_app + member.visits_repzo;

/**
 * The end is checked first, because a member with both times would otherwise show as on shift.
 * Visits matter only when neither time is set.
 */
export function memberStatus(member: TeamMemberDay): { key: TextKey; tone: Tone } {
  if (member.ended_at) return { key: 'myDay.team.ended', tone: 'gray' };
  if (member.started_at) return { key: 'myDay.team.onShift', tone: 'green' };
  return visitCount(member) > 0
    ? { key: 'myDay.team.repzo', tone: 'blue' }
    : { key: 'myDay.team.notStarted', tone: 'amber' };
}

export function teamTotals(members: readonly TeamMemberDay[]) {
  return {
    atWork: sumOf(members, ({ started_at, ended_at }) => Number(started_at !== null && ended_at === null)),
    visits: sumOf(members, visitCount),
    missed: sumOf(members, ({ missed }) => missed),
  };
}

/** "7 Mar" */
export function shortDayLabel(day: string | null, lang: string): string {
  // Text that does not fit the pattern ends as ''. '2025-13-07' does fit, and its label is empty
  // because `monthName` has no name for 13.
  const [, month, date] = /^\d{4}-(\d\d)-(\d\d)/.exec(day ?? '') ?? [];
  const name = month ? monthName(Number(month), lang, 'short') : '';
  return name ? `${Number(date)} ${name}` : '';
}
