import * as formatAr from '@/core/format/texts.ar';
import * as formatEn from '@/core/format/texts.en';
import { addTexts, type Language, type Texts } from '@/core/lang/i18n';
import { addPushLinks, type PushLinks } from '@/core/nav/links';
import * as syncAr from '@/core/sync/texts.ar';
import * as syncEn from '@/core/sync/texts.en';
import * as accessAr from '@/features/access/texts.ar';
import * as accessEn from '@/features/access/texts.en';
import { collectPushLinks } from '@/features/collect/links';
import { designPushLinks } from '@/features/design/links';
import * as documentsAr from '@/features/documents/texts.ar';
import * as documentsEn from '@/features/documents/texts.en';
import { eventsPushLinks } from '@/features/events/links';
import * as eventsAr from '@/features/events/texts.ar';
import * as eventsEn from '@/features/events/texts.en';
import { fieldPushLinks } from '@/features/field/links';
import * as fieldAr from '@/features/field/texts.ar';
import * as fieldEn from '@/features/field/texts.en';
import { foundersPushLinks } from '@/features/founders/links';
import * as foundersAr from '@/features/founders/texts.ar';
import * as foundersEn from '@/features/founders/texts.en';
import * as approvalsAr from '@/features/inbox/approvalTexts.ar';
import * as approvalsEn from '@/features/inbox/approvalTexts.en';
import { inboxPushLinks } from '@/features/inbox/links';
import * as inboxAr from '@/features/inbox/texts.ar';
import * as inboxEn from '@/features/inbox/texts.en';
import * as meAr from '@/features/me/texts.ar';
import * as meEn from '@/features/me/texts.en';
import { newsPushLinks } from '@/features/news/links';
import { ordersPushLinks } from '@/features/orders/links';
import { payrollPushLinks } from '@/features/payroll/links';
import { requestsPushLinks } from '@/features/requests/links';
import * as ownRequestsAr from '@/features/requests/ownTexts.ar';
import * as ownRequestsEn from '@/features/requests/ownTexts.en';
import * as rqAr from '@/features/requests/rqTexts.ar';
import * as rqEn from '@/features/requests/rqTexts.en';
import * as requestsAr from '@/features/requests/texts.ar';
import * as requestsEn from '@/features/requests/texts.en';
import { salesPushLinks } from '@/features/sales/links';
import * as servicesAr from '@/features/services/texts.ar';
import * as servicesEn from '@/features/services/texts.en';
import { tasksPushLinks } from '@/features/tasks/links';
import * as todayAr from '@/features/today/texts.ar';
import * as todayEn from '@/features/today/texts.en';
import { trainingPushLinks } from '@/features/training/links';
import * as trainingAr from '@/features/training/texts.ar';
import * as trainingEn from '@/features/training/texts.en';
import * as paperAr from '@/ui/paper/texts.ar';
import * as paperEn from '@/ui/paper/texts.en';
import * as uiAr from '@/ui/texts.ar';
import * as uiEn from '@/ui/texts.en';

import * as tabsAr from './tabs/texts.ar';
import * as tabsEn from './tabs/texts.en';
import * as shellAr from './texts.ar';
import * as shellEn from './texts.en';

interface Area {
  readonly texts?: Record<Language, Texts>;
  /** Where its notifications lead. */
  readonly pushLinks?: PushLinks;
}

/** Every area of the app, one line each. */
export const AREAS: readonly Area[] = [
  { texts: { ...formatAr, ...formatEn } },
  { texts: { ...syncAr, ...syncEn } },
  { texts: { ...uiAr, ...uiEn } },
  { texts: { ...paperAr, ...paperEn } },
  { texts: { ...shellAr, ...shellEn } },
  { texts: { ...tabsAr, ...tabsEn } },
  { texts: { ...accessAr, ...accessEn } },
  { texts: { ...todayAr, ...todayEn } },
  { texts: { ...meAr, ...meEn } },
  { texts: { ...inboxAr, ...inboxEn }, pushLinks: inboxPushLinks },
  { texts: { ...approvalsAr, ...approvalsEn } },
  { texts: { ...requestsAr, ...requestsEn }, pushLinks: requestsPushLinks },
  { texts: { ...ownRequestsAr, ...ownRequestsEn } },
  { texts: { ...rqAr, ...rqEn } },
  { texts: { ...servicesAr, ...servicesEn } },
  { pushLinks: payrollPushLinks },
  { pushLinks: newsPushLinks },
  { texts: { ...eventsAr, ...eventsEn }, pushLinks: eventsPushLinks },
  { texts: { ...fieldAr, ...fieldEn }, pushLinks: fieldPushLinks },
  { pushLinks: salesPushLinks },
  { pushLinks: collectPushLinks },
  { pushLinks: designPushLinks },
  { texts: { ...documentsAr, ...documentsEn } },
  { texts: { ...trainingAr, ...trainingEn }, pushLinks: trainingPushLinks },
  { pushLinks: ordersPushLinks },
  { pushLinks: tasksPushLinks },
  { texts: { ...foundersAr, ...foundersEn }, pushLinks: foundersPushLinks },
];

export function installAreas(): void {
  for (const { texts, pushLinks } of AREAS) {
    if (texts) addTexts(texts);
    if (pushLinks) addPushLinks(pushLinks);
  }
}
