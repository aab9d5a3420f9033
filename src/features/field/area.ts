import type { Area } from '@/core/feature/area';
import { onRowDone } from '@/core/sync/outbox/rowDone';

import { installClientbook } from './clientbook/install';
import { ar as clientbookAr } from './clientbook/texts.ar';
import { en as clientbookEn } from './clientbook/texts.en';
import { ar as kitAr } from './kit/texts.ar';
import { en as kitEn } from './kit/texts.en';
import { fieldPushLinks } from './links';
import { ar as myDayAr } from './myday/texts.ar';
import { en as myDayEn } from './myday/texts.en';
import { realFieldSource } from './reading/fieldSource';
import { ar } from './texts.ar';
import { en } from './texts.en';
import { useFieldHub } from './useFieldHub';
import { installWorkday } from './workday/install';
import { ar as workdayAr } from './workday/texts.ar';
import { en as workdayEn } from './workday/texts.en';

export const fieldArea: Area = {
  texts: [
    { ar, en },
    { ar: kitAr, en: kitEn },
    { ar: clientbookAr, en: clientbookEn },
    { ar: workdayAr, en: workdayEn },
    { ar: myDayAr, en: myDayEn },
  ],
  pushLinks: fieldPushLinks,
  install() {
    installClientbook();
    installWorkday();
    onRowDone(['visit'], () => realFieldSource.touch()); // the month goal and the lists count it now
  },
  useHub: (ctx) => useFieldHub(ctx),
};
