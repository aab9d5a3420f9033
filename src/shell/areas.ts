import { type Area, setAreas } from '@/core/feature/area';
import { addTexts } from '@/core/lang/i18n';
import { ar as commonAr } from '@/core/lang/texts.ar';
import { en as commonEn } from '@/core/lang/texts.en';
import { addPushLinks } from '@/core/nav/links';
import { ar as syncAr } from '@/core/sync/texts.ar';
import { en as syncEn } from '@/core/sync/texts.en';
import { accessArea } from '@/features/access/area';
import { collectArea } from '@/features/collect/area';
import { designArea } from '@/features/design/area';
import { directoryArea } from '@/features/directory/area';
import { documentsArea } from '@/features/documents/area';
import { eventsArea } from '@/features/events/area';
import { fieldArea } from '@/features/field/area';
import { foundersArea } from '@/features/founders/area';
import { hrArea } from '@/features/hr/area';
import { inboxArea } from '@/features/inbox/area';
import { meArea } from '@/features/me/area';
import { newsArea } from '@/features/news/area';
import { payrollArea } from '@/features/payroll/area';
import { purchasingArea } from '@/features/purchasing/area';
import { reportsArea } from '@/features/reports/area';
import { requestsArea } from '@/features/requests/area';
import { salesArea } from '@/features/sales/area';
import { servicesArea } from '@/features/services/area';
import { socialArea } from '@/features/social/area';
import { targetsArea } from '@/features/targets/area';
import { teamArea } from '@/features/team/area';
import { todayArea } from '@/features/today/area';
import { trainingArea } from '@/features/training/area';
import { ar as paperAr } from '@/ui/paper/texts.ar';
import { en as paperEn } from '@/ui/paper/texts.en';
import { ar as uiAr } from '@/ui/texts.ar';
import { en as uiEn } from '@/ui/texts.en';

import { ar as shellAr } from './texts.ar';
import { en as shellEn } from './texts.en';

/** Each imports only from those before it. */
export const AREAS: readonly Area[] = [
  accessArea,
  documentsArea,
  directoryArea,
  newsArea,
  eventsArea,
  socialArea,
  designArea,
  purchasingArea,
  fieldArea,
  foundersArea,
  salesArea,
  targetsArea,
  reportsArea,
  requestsArea,
  payrollArea,
  hrArea,
  collectArea,
  trainingArea,
  meArea,
  teamArea,
  inboxArea,
  servicesArea,
  todayArea,
];

export const ALL_TEXTS: Area['texts'] = [
  { ar: () => commonAr, en: () => commonEn },
  { ar: () => syncAr, en: () => syncEn },
  { ar: () => uiAr, en: () => uiEn },
  { ar: () => paperAr, en: () => paperEn },
  { ar: () => shellAr, en: () => shellEn },
  ...AREAS.flatMap(({ texts }) => texts),
];

/** In every process, before anything is sent or drawn. */
export function installAreas(areas = AREAS): void {
  for (const texts of ALL_TEXTS) addTexts(texts);
  setAreas(areas);
  for (const { pushLinks, install } of areas) {
    if (pushLinks) addPushLinks(pushLinks);
    install?.();
  }
}
