import { isolateFigure } from './bidi';

/** A moment. A text is an ISO date or date-time; the phone's time zone counts only where the text names none. */
export type Instant = Date | number | string | null | undefined;

interface BaghdadParts {
  year: number;
  /** 1 to 12. */
  month: number;
  day: number;
  hour: number;
  minute: number;
  /** 0 is Sunday. */
  weekday: number;
}

/** Iraq keeps UTC+3 all year, so no time zone data is needed. */
const BAGHDAD_OFFSET = 3 * 60 * 60 * 1000;
const MISSING = '—';
const ISO = /^\d{4}-\d{2}/;

export const MONTHS_AR: readonly string[] = [
  'يناير',
  'فبراير',
  'مارس',
  'إبريل',
  'مايو',
  'يونيو',
  'يوليو',
  'اغسطس',
  'سبتمبر',
  'اكتوبر',
  'نوفمبر',
  'ديسمبر',
];
const MONTHS_EN = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];
const WEEKDAYS_AR = ['الأحد', 'الاثنين', 'الثلاثاء', 'الأربعاء', 'الخميس', 'الجمعة', 'السبت'];
const WEEKDAYS_EN = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

export const twoDigits = (n: number): string => (n < 10 ? `0${n}` : String(n));

/** The clock and calendar on a wall in Baghdad, whatever zone the phone is set to. */
export function baghdadParts(instant: Instant): BaghdadParts | null {
  const wall = new Date(timeOf(instant) + BAGHDAD_OFFSET);
  if (Number.isNaN(wall.getTime())) return null;
  return {
    year: wall.getUTCFullYear(),
    month: wall.getUTCMonth() + 1,
    day: wall.getUTCDate(),
    hour: wall.getUTCHours(),
    minute: wall.getUTCMinutes(),
    weekday: wall.getUTCDay(),
  };
}

function timeOf(instant: Instant): number {
  // engines guess a date from nearly any text, and each guesses another one
  if (typeof instant === 'string') return ISO.test(instant) ? Date.parse(instant) : NaN;
  return instant === null ? NaN : Number(instant);
}

export function formatDate(instant: Instant, lang: string): string {
  const parts = baghdadParts(instant);
  return parts ? dateText(parts, lang) : MISSING;
}

export function formatTime(instant: Instant, lang: string): string {
  const parts = baghdadParts(instant);
  return parts ? timeText(parts, lang) : MISSING;
}

export function formatDateTime(instant: Instant, lang: string): string {
  const parts = baghdadParts(instant);
  if (!parts) return MISSING;
  return dateText(parts, lang) + (lang === 'ar' ? '، ' : ', ') + timeText(parts, lang);
}

export function formatWeekday(instant: Instant, lang: string): string {
  const parts = baghdadParts(instant);
  return parts ? ((lang === 'ar' ? WEEKDAYS_AR : WEEKDAYS_EN)[parts.weekday] ?? MISSING) : MISSING;
}

function dateText({ day, month, year }: BaghdadParts, lang: string): string {
  const name = monthName(month, lang, 'short');
  return `${isolateFigure(String(day), lang)} ${name} ${isolateFigure(String(year), lang)}`;
}

function timeText({ hour, minute }: BaghdadParts, lang: string): string {
  return `${isolateFigure(`${hour % 12 || 12}:${twoDigits(minute)}`, lang)} ${halfDay(hour, lang)}`;
}

function halfDay(hour: number, lang: string): string {
  if (lang === 'ar') return hour < 12 ? 'ص' : 'م';
  return hour < 12 ? 'AM' : 'PM';
}

export const monthNameAr = (month: number): string => MONTHS_AR[month - 1] ?? '';

/** The name of month 1 to 12. Arabic has one form only. */
export function monthName(month: number, lang: string, form: 'long' | 'short' = 'long'): string {
  if (lang === 'ar') return monthNameAr(month);
  const name = MONTHS_EN[month - 1] ?? '';
  return form === 'long' ? name : name.slice(0, 3);
}

const ARABIC_LOCALE = /^ar\b/i;

const formats = new Map<string, Intl.DateTimeFormat>();

/** Kept, since the phone's engine takes milliseconds to make one, and a list asks for each of its rows. */
function formatOf(date: Date, locale?: string, options?: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  // it stays in the time zone that it was made in, and the phone may travel
  const key = JSON.stringify([locale, options, date.getTimezoneOffset()]);
  let format = formats.get(key);
  if (!format) formats.set(key, (format = new Intl.DateTimeFormat(locale, options)));
  return format;
}

/**
 * A date by the phone's own calendar and clock, for what the user picked there. Everything else is Baghdad time.
 * Arabic is written here, since the platform would choose other month names and, on some phones, other digits.
 */
export function formatLocalDate(date: Date, locale?: string, options: Intl.DateTimeFormatOptions = {}): string {
  if (Number.isNaN(date.getTime())) return MISSING;
  const isArabic = ARABIC_LOCALE.test(locale ?? new Intl.DateTimeFormat().resolvedOptions().locale);
  if (!isArabic) return formatOf(date, locale, options).format(date);
  return [
    options.weekday && WEEKDAYS_AR[date.getDay()],
    localDay(date, options),
    options.hour && localTime(date, options),
  ]
    .filter(Boolean)
    .join('، ');
}

function localDay(date: Date, { day, month, year }: Intl.DateTimeFormatOptions): string {
  return [
    day && padded(date.getDate(), day),
    month && monthNameAr(date.getMonth() + 1),
    year && String(date.getFullYear()),
  ]
    .filter(Boolean)
    .join(' ');
}

function localTime(date: Date, { hour: style, hour12 = true }: Intl.DateTimeFormatOptions): string {
  const hour = date.getHours();
  const shown = hour12 ? hour % 12 || 12 : hour;
  const time = `${padded(shown, style)}:${twoDigits(date.getMinutes())}`;
  return hour12 ? `${time} ${halfDay(hour, 'ar')}` : time;
}

const padded = (n: number, style?: string): string => (style === '2-digit' ? twoDigits(n) : String(n));
