/*
 * Builds a greeting with the first word of the name, and a date line; local hours 0 to 11 are
 * morning, later ones evening.
 */
import { isolate } from '@/core/format/bidi';
import { formatDate, formatWeekday } from '@/core/format/dates';
import type { ViewContext } from '@/core/format/viewContext';

export function greeting({ t, lang, now }: ViewContext, fullName: string | null | undefined) {
  const name = isolate(fullName?.trim().split(' ')[0] ?? '');
  return {
    title: t(new Date(now).getHours() < 12 ? 'myDay.morning' : 'myDay.evening', { name }),
    date: `${formatWeekday(now, lang)} · ${formatDate(now, lang)}`,
  };
}
