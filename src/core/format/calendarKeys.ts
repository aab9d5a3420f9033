import type { TextKey } from '@/core/lang/i18n';

type Month = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10 | 11 | 12;
type Weekday = 1 | 2 | 3 | 4 | 5 | 6 | 7;

/** January is 1. */
export const monthKey = (month: number): TextKey => `common.month_${month as Month}`;
export const monthChipKey = (month: number): TextKey => `common.month_chip_${month as Month}`;

/** Sunday is 0, as `weekdayOf` counts. */
export const weekdayKey = (weekday: number): TextKey => `common.weekday_${(weekday + 1) as Weekday}`;
export const weekdayChipKey = (weekday: number): TextKey => `common.weekday_chip_${(weekday + 1) as Weekday}`;
export const weekdayShortKey = (weekday: number): TextKey => `common.weekday_short_${(weekday + 1) as Weekday}`;
