/*
 * Gathers what pay and papers lend to the rest of the app into one object: two sets of Arabic and
 * English texts, the push links and two hooks.
 */
import type { Area } from '@/core/feature/area';

import { payrollPushLinks } from './links';
import { ar as ownerAr } from './owner/texts.ar';
import { en as ownerEn } from './owner/texts.en';
import { ar } from './texts.ar';
import { en } from './texts.en';
import { usePayrollHub, usePayrollTodayLinks } from './usePayrollArea';

export const payrollArea: Area = {
  texts: [
    { ar: () => ar, en: () => en },
    { ar: () => ownerAr, en: () => ownerEn },
  ],
  pushLinks: payrollPushLinks,
  useHub: (ctx) => usePayrollHub(ctx),
  useTodayLinks: () => usePayrollTodayLinks(),
};
