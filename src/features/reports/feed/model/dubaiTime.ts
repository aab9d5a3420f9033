import { DAY_MS } from '@/core/format/days';
import { shiftPeriod } from '@/core/format/periods';

// The principal counts its days and months in Dubai, an hour ahead of Baghdad.

const DUBAI_MS = 4 * 60 * 60 * 1000;

export const dubaiToday = (now: number): string => new Date(now + DUBAI_MS).toISOString().slice(0, 10);
export const dubaiMonth = (now: number): string => dubaiToday(now).slice(0, 7);

export const MONTH_RE = /^\d{4}-(0[1-9]|1[0-2])$/;

export const PRESETS = ['month', 'last-month', 'ytd'] as const;
export type Preset = (typeof PRESETS)[number];

/** The first and the last day of a period. */
export function presetRange(preset: Preset, now: number): { readonly from: string; readonly to: string } {
  const [to, month] = [dubaiToday(now), dubaiMonth(now)];
  if (preset === 'ytd') return { from: `${month.slice(0, 4)}-01-01`, to };
  if (preset === 'month') return { from: `${month}-01`, to };
  const lastDay = new Date(Date.parse(`${month}-01`) - DAY_MS).toISOString().slice(0, 10);
  return { from: `${shiftPeriod(month, -1)}-01`, to: lastDay };
}
