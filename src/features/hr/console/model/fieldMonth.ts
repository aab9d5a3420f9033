import { isolate, isolateNumber } from '@/core/format/bidi';
import { twoDigits } from '@/core/format/dates';
import { serverText, type ViewContext } from '@/core/format/viewContext';
import type { Translate } from '@/core/lang/i18n';
import { formatInt } from '@/ui/looks/glass/figures';
import { GX, type TintTone } from '@/ui/looks/glass/gx';

import type { AttendanceRep, MonitoredRep } from '../data/hrParse';
import { localDate } from './localDates';

const NONE = '—';

export const dayLabel = (day: string, lang: string): string =>
  localDate(day, lang, { weekday: 'short', day: 'numeric', month: 'short' });

function timeLabel(instant: string | null): string {
  const date = new Date(instant ?? NaN);
  if (Number.isNaN(date.getTime())) return NONE;
  return `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
}

const shortDay = (instant: string, lang: string): string =>
  localDate(instant, lang, { day: 'numeric', month: 'short' });

/** From when to when. A day that somebody forgot to end was ended on a later one, which is named then. */
export function hoursLabel(
  { day, started_at: from, ended_at: to }: AttendanceRep['days'][number],
  lang: string,
): string {
  const [start, end] = [timeLabel(from), timeLabel(to)];
  const lastDay = to && shortDay(to, lang);
  return !lastDay || lastDay === shortDay(day, lang)
    ? isolateNumber(`${start} – ${end}`)
    : `${isolateNumber(start)} – ${isolate(lastDay)} ${isolateNumber(end)}`;
}

export const kmLabel = (t: Translate, km: number): string => `${isolateNumber(km.toFixed(1))} ${t('hr.km')}`;

export const roleLabel = (ctx: ViewContext, role: string | null): string =>
  role ? (serverText(ctx, `roles.${role}`) ?? role.replaceAll('_', ' ')) : '';

export const lastCallLabel = ({ t, lang }: ViewContext, instant: string | null): string =>
  instant ? t('hr.monitorLastVisit', { date: shortDay(instant, lang) }) : t('hr.monitorNever');

interface Band {
  readonly color: string;
  readonly track: string;
  readonly tone: TintTone;
}

const strong = (tone: 'green' | 'amber' | 'red'): Band => ({ tone, color: GX[tone], track: GX.tint[tone].bg });
const GRAY: Band = { tone: 'gray', color: GX.label3, track: GX.sep };
const [GREEN, AMBER, RED] = [strong('green'), strong('amber'), strong('red')];

/** The colours of a percentage. What is no number is bad news, not no news. */
export function band(pct: number | null | undefined): Band {
  if (pct === null || pct === undefined) return GRAY;
  if (pct >= 100) return GREEN;
  return pct >= 60 ? AMBER : RED;
}

export function visitsLabel(
  { t }: ViewContext,
  { actual_visits: done, expected_visits: target }: MonitoredRep,
): string {
  if (target) return t('hr.monitorDone', { done: formatInt(done), target: formatInt(target) });
  return t('hr.monitorCount', { count: done, n: formatInt(done) });
}
