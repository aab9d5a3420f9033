/*
 * Gathers the Arabic and English texts of three text sets, each behind a function that returns its
 * table, with the push links of requests.
 */
import type { Area } from '@/core/feature/area';

import { requestsPushLinks } from './links';
import { ar as teamAr } from './team/texts.ar';
import { en as teamEn } from './team/texts.en';
import { ar } from './texts.ar';
import { en } from './texts.en';
import { ar as rqAr } from './to-owner/texts.ar';
import { en as rqEn } from './to-owner/texts.en';

export const requestsArea: Area = {
  texts: [
    { ar: () => ar, en: () => en },
    { ar: () => rqAr, en: () => rqEn },
    { ar: () => teamAr, en: () => teamEn },
  ],
  pushLinks: requestsPushLinks,
};
