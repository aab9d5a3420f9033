import { localDateStr, localMidnight } from '../../base/localDays';

export const PRESETS = ['this_month', 'last_month', 'last_7_days', 'last_30_days', 'last_90_days', 'custom'] as const;
export type DateRangePreset = (typeof PRESETS)[number];

/** Days as 2026-03-05, by the phone's calendar. */
export type DayPair = readonly [first: string, last: string];

export interface ResolvedRange {
  readonly days: DayPair;
  readonly from: Date;
  /** The last millisecond of the last day. */
  readonly to: Date;
}

function daysOf(preset: DateRangePreset, today: Date, custom?: DayPair): [Date, Date] {
  const [year, month] = [today.getFullYear(), today.getMonth()];
  if (preset === 'this_month') return [new Date(year, month, 1), today];
  if (preset === 'last_month') return [new Date(year, month - 1, 1), new Date(year, month, 0)];
  if (preset === 'custom' && custom) {
    const [first, last] = custom.toSorted();
    return [new Date(`${first}T00:00:00`), new Date(`${last}T00:00:00`)];
  }
  return [localMidnight(today, { last_7_days: -6, last_30_days: -29, last_90_days: -89, custom: -6 }[preset]), today];
}

export function resolveRange(preset: DateRangePreset, now: number, custom?: DayPair): ResolvedRange {
  const [from, last] = daysOf(preset, new Date(now), custom);
  return { days: [localDateStr(from), localDateStr(last)], from, to: new Date(localMidnight(last, 1).getTime() - 1) };
}
