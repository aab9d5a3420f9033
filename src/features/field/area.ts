import type { Area } from '@/core/feature/area';
import { onRowDone } from '@/core/sync/outbox/rowDone';

import { ar as assignmentsAr } from './assignments/texts.ar';
import { en as assignmentsEn } from './assignments/texts.en';
import { invalidate } from './base/invalidate';
import { ar as bonusAr } from './bonus/texts.ar';
import { en as bonusEn } from './bonus/texts.en';
import { ar as clientDeskAr } from './client-desk/texts.ar';
import { en as clientDeskEn } from './client-desk/texts.en';
import { installClientFile } from './client-file/install';
import { ar as clientFileAr } from './client-file/texts.ar';
import { en as clientFileEn } from './client-file/texts.en';
import { ar as clientLookupAr } from './client-lookup/texts.ar';
import { en as clientLookupEn } from './client-lookup/texts.en';
import { NEARBY_KEY } from './clientbook/clientKeys';
import { installClientbook } from './clientbook/install';
import { ar as clientbookAr } from './clientbook/texts.ar';
import { en as clientbookEn } from './clientbook/texts.en';
import { ar as commentsAr } from './comments/texts.ar';
import { en as commentsEn } from './comments/texts.en';
import { ar as homeAr } from './home/texts.ar';
import { en as homeEn } from './home/texts.en';
import { ar as kitAr } from './kit/texts.ar';
import { en as kitEn } from './kit/texts.en';
import { fieldPushLinks } from './links';
import { ar as myDayAr } from './myday/texts.ar';
import { en as myDayEn } from './myday/texts.en';
import { ar as pharmaciesAr } from './pharmacies/texts.ar';
import { en as pharmaciesEn } from './pharmacies/texts.en';
import { ar as planAr } from './plan/texts.ar';
import { en as planEn } from './plan/texts.en';
import { realFieldSource } from './reading/fieldSource';
import { ar } from './texts.ar';
import { en } from './texts.en';
import { useFieldHub } from './useFieldHub';
import { ar as visitsAr } from './visits/texts.ar';
import { en as visitsEn } from './visits/texts.en';
import { installWorkday } from './workday/install';
import { ar as workdayAr } from './workday/texts.ar';
import { en as workdayEn } from './workday/texts.en';

export const fieldArea: Area = {
  texts: [
    { ar: () => ar, en: () => en },
    { ar: () => kitAr, en: () => kitEn },
    { ar: () => clientbookAr, en: () => clientbookEn },
    { ar: () => workdayAr, en: () => workdayEn },
    { ar: () => clientFileAr, en: () => clientFileEn },
    { ar: () => clientDeskAr, en: () => clientDeskEn },
    { ar: () => planAr, en: () => planEn },
    { ar: () => visitsAr, en: () => visitsEn },
    { ar: () => homeAr, en: () => homeEn },
    { ar: () => bonusAr, en: () => bonusEn },
    { ar: () => myDayAr, en: () => myDayEn },
    { ar: () => pharmaciesAr, en: () => pharmaciesEn },
    { ar: () => commentsAr, en: () => commentsEn },
    { ar: () => assignmentsAr, en: () => assignmentsEn },
    { ar: () => clientLookupAr, en: () => clientLookupEn },
  ],
  pushLinks: fieldPushLinks,
  install() {
    installClientbook();
    installWorkday();
    installClientFile();
    onRowDone(['visit'], () => realFieldSource.touch()); // the month goal and the lists count it now
    onRowDone(['visit'], () => invalidate(NEARBY_KEY)); // they say when a client was last visited
  },
  useHub: (ctx) => useFieldHub(ctx),
};
