import { dateRange, dayDiff } from '@/core/format/days';
import type { Translate } from '@/core/lang/i18n';

import { localDateStr } from '../../base/localDays';
import type { DayPair } from './resolveRange';

export const UPCOMING_GROUPS = ['today', 'tomorrow', 'week', 'later'] as const;

/** "week" are the days after tomorrow within six, not the calendar's week. */
export function groupOf(day: string, today: string): (typeof UPCOMING_GROUPS)[number] {
  const days = dayDiff(today, day);
  if (days <= 1) return days === 1 ? 'tomorrow' : 'today';
  return days < 7 ? 'week' : 'later';
}

export function daysSinceLabel(t: Translate, days: number | null): string {
  if (days === null) return t('nba.never');
  if (days === 0) return t('common.today');
  return days < 30 ? t('time.daysAgo', { count: days }) : t('nba.monthsAgo', { count: Math.floor(days / 30) });
}

export function dueLabel(t: Translate, day: string, today: string): string {
  const days = dayDiff(today, day);
  return days === 0 ? t('repTasks.dueToday') : days === 1 ? t('repTasks.dueTomorrow') : dateRange(t, day);
}

/** With its years, unless it is all in this one. */
export function datedRange(t: Translate, [first, last]: DayPair, now: number): string {
  const [from, to, current] = [first, last, localDateStr(new Date(now))].map((day) => day.slice(0, 4));
  if (from !== to) return `${dateRange(t, first)} ${from} – ${dateRange(t, last)} ${to}`;
  return from === current ? dateRange(t, first, last) : `${dateRange(t, first, last)} ${from}`;
}

/** It counts periods of 24 hours, not days of the calendar. */
export function relDay(t: Translate, instant: string | null, now: number): string {
  const days = Math.floor((now - Date.parse(instant ?? '')) / 86_400_000);
  if (Number.isNaN(days)) return t('roster.noVisits');
  return t('roster.lastVisit', {
    when: days <= 0 ? t('common.today') : days === 1 ? t('common.yesterday') : t('time.daysAgo', { count: days }),
  });
}
