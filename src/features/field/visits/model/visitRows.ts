import { twoDigits } from '@/core/format/dates';
import type { Translate } from '@/core/lang/i18n';
import { bidiLTR } from '@/ui/looks/glass/figures';

import { localDateStr, localMidnight } from '../../base/localDays';
import { shortDate } from '../../kit/clientWords';
import type { Tone } from '../../kit/ink';
import { type CrmVisit, localVisitToDetail } from '../../workday/crmVisit';
import type { LocalVisitRow } from '../../workday/localVisits';

export const RANGES = ['today', 'week', 'month', 'all'] as const;
export type VisitRange = (typeof RANGES)[number];

export const rangeToFromDate = (range: VisitRange): string | undefined =>
  range === 'all' ? undefined : localMidnight(undefined, { today: 0, week: -7, month: -30 }[range]).toISOString();

export function recentDay(t: Translate, instant: string): string {
  const day = localDateStr(new Date(instant));
  if (day === localDateStr()) return t('visits.today');
  return day === localDateStr(localMidnight(undefined, -1)) ? t('visits.yesterday') : shortDate(t, day);
}

export function localClock(instant: string): string {
  const date = new Date(instant);
  if (Number.isNaN(date.getTime())) return '';
  return bidiLTR(`${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`);
}

/** When a visit began and ended, with the days where they differ. */
export function recordedTimes(t: Translate, { started_at: start, ended_at: end }: CrmVisit): string[] {
  const times = [start, end ?? start].map((instant) => ({
    day: shortDate(t, localDateStr(new Date(instant))),
    time: localClock(instant),
  }));
  const isOneDay = times[0]?.day === times[1]?.day;
  return times.map(({ day, time }) => (isOneDay ? time : `${day} ${time}`));
}

export function durationMin(t: Translate, start: string, end: string | null): string {
  if (!end) return t('visits.statusInProgress');
  const minutes = Math.max(0, Math.round((Date.parse(end) - Date.parse(start)) / 60_000));
  const [h, m] = [Math.floor(minutes / 60), minutes % 60];
  return [h > 0 && t('visits.hours', { h }), (m > 0 || h === 0) && t('visits.minutes', { m })]
    .filter(Boolean)
    .join(' ');
}

export function statusTag(t: Translate, { status, pending_sync }: CrmVisit): { label: string; tone: Tone } {
  if (pending_sync) return { label: t('visits.pendingSync'), tone: 'amber' };
  if (status === 'completed') return { label: t('visits.statusCompleted'), tone: 'green' };
  if (status === 'cancelled') return { label: t('visits.statusCancelled'), tone: 'gray' };
  return { label: t('visits.statusInProgress'), tone: 'blue' };
}

/** Newest first. A visit that the list lacks, or has as it was, stands once and as the phone has it. */
export function withUnseen(
  sent: readonly CrmVisit[],
  unseen: readonly LocalVisitRow[],
  from: string | undefined,
): CrmVisit[] {
  const startOf = (visit: CrmVisit) => Date.parse(visit.started_at);
  const own = unseen.map(localVisitToDetail).filter((visit) => !from || startOf(visit) >= Date.parse(from));
  const ids = new Set(unseen.flatMap((row) => [row.id, row.server_id ?? row.id]));
  const others = sent.filter(({ id, client_uuid_offline: uuid }) => !ids.has(id) && !ids.has(uuid ?? id));
  return [...own, ...others].toSorted((a, b) => startOf(b) - startOf(a));
}
