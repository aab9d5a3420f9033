import type { Texts } from '@/core/lang/i18n';

/** Months, days, units and the other words that dates and numbers are written with. */
export const ar: Texts = {};
