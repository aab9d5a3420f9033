/*
 * Joins the texts of the area, of its reports and of its questions, each in Arabic and English,
 * with the push links into one `Area` value.
 */
import type { Area } from '@/core/feature/area';

import { ar as askAr } from './ask/texts.ar';
import { en as askEn } from './ask/texts.en';
import { foundersPushLinks } from './links';
import { ar as reportsAr } from './reports/texts.ar';
import { en as reportsEn } from './reports/texts.en';
import { ar } from './texts.ar';
import { en } from './texts.en';

export const foundersArea: Area = {
  texts: [
    { ar: () => ar, en: () => en },
    { ar: () => reportsAr, en: () => reportsEn },
    { ar: () => askAr, en: () => askEn },
  ],
  pushLinks: foundersPushLinks,
};
