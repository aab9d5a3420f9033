/*
 * Turns the raw values of a client into words for the screen: its name, its type, how long ago
 * something was, a day and a distance. Each function takes values that may be missing or
 * unreadable and answers with an empty text or null, so that a screen can leave the line out.
 */
import { lookUp } from '@/core/feature/lookUp';
import { twoDigits } from '@/core/format/dates';
import { dateRange } from '@/core/format/days';
import { pick } from '@/core/format/names';
import type { Translate } from '@/core/lang/i18n';
import { clock } from '@/platform/clock/clock';
import { bidiLTR } from '@/ui/looks/glass/figures';

// How every screen writes a client, and the days and distances around one.

type MaybeText = string | null | undefined;

export const clientDisplayName = (
  { name, arabic_name: arabicName }: { readonly name?: MaybeText; readonly arabic_name?: MaybeText },
  lang: string,
): string => pick({ ar: arabicName ?? '', en: name ?? '' }, lang);

const TYPES = {
  pharmacy: 'clients.typePharmacy',
  doctor: 'clients.typeDoctor',
  clinic: 'clients.typeClinic',
  hospital: 'clients.typeHospital',
  other: 'clients.typeOther',
} as const;

/**
 * A type without a translation is shown as it came, and a missing one as an empty text.
 */
export function clientTypeLabel(type: MaybeText, t: Translate): string {
  const key = lookUp(TYPES, type);
  return key ? t(key) : (type ?? '');
}

/**
 * Rounds down at each step: 150 minutes are 2 hours, and 47 hours are still 1 day. `now` can be
 * passed in to fix the moment.
 */
export function formatRelative(instant: string, t: Translate, now = clock.now()): string {
  const minutes = Math.floor((now - Date.parse(instant)) / 60_000);
  if (Number.isNaN(minutes)) return '';
  // An instant in the future gives negative minutes and lands here too, so a phone whose clock
  // runs behind shows no negative count.
  if (minutes < 1) return t('time.justNow');
  if (minutes < 60) return t('time.minAgo', { count: minutes });
  const hours = Math.floor(minutes / 60);
  return hours < 24 ? t('time.hoursAgo', { count: hours }) : t('time.daysAgo', { count: Math.floor(hours / 24) });
}

/** 05/03/2026, by the phone's calendar. */
export function formatDay(instant: MaybeText): string {
  const date = new Date(instant ?? '');
  if (Number.isNaN(date.getTime())) return '';
  // `getMonth` counts from 0, so March is 2 and needs the 1 added to print as 03.
  return bidiLTR(`${twoDigits(date.getDate())}/${twoDigits(date.getMonth() + 1)}/${date.getFullYear()}`);
}

/** "5 March", of a day that a time may follow. */
export const shortDate = (t: Translate, date: MaybeText): string => (date ? dateRange(t, date.slice(0, 10)) : '');

export function distanceLabel(metres: number | null | undefined): { value: string; unit: 'm' | 'km' } | null {
  if (typeof metres !== 'number') return null;
  // Rounded before the unit is chosen: 999.6 becomes 1000 and reads 1.0 km, not 1000 m.
  const whole = Math.round(metres);
  return whole < 1000 ? { value: String(whole), unit: 'm' } : { value: (whole / 1000).toFixed(1), unit: 'km' };
}

/** "300 m away" */
export function awayText(t: Translate, metres: number | null | undefined): string | null {
  const label = distanceLabel(metres);
  if (!label) return null;
  return label.unit === 'km'
    ? t('clientProfile.links.awayKm', { km: label.value })
    : t('clientProfile.links.away', { m: label.value });
}
