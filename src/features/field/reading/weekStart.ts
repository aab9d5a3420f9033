import { addDays, weekdayOf } from '@/core/format/days';

/** The working week begins on Saturday. */
export const weekStart = (day: string): string => addDays(day, -((weekdayOf(day) + 1) % 7));
