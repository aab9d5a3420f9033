import type { Area } from './area';
import { authArea } from './auth/authArea';
import { collectArea } from './collect/collectArea';
import { companyArea } from './company/companyArea';
import { coreArea } from './core/coreArea';
import { designArea } from './design/designArea';
import { directoryArea } from './directory/directoryArea';
import { activitiesArea, eventsArea } from './events/eventsArea';
import { bonusArea } from './field/bonus/bonusArea';
import { clientsArea } from './field/clients/clientsArea';
import { commentsArea } from './field/comments/commentsArea';
import { fieldArea } from './field/fieldArea';
import { listsArea } from './field/lists/listsArea';
import { lookupArea } from './field/lookup/lookupArea';
import { myDayArea } from './field/myday/myDayArea';
import { pharmaciesArea } from './field/pharmacies/pharmaciesArea';
import { fieldReportsArea } from './field/reports/fieldReportsArea';
import { visitsArea } from './field/visits/visitsArea';
import { workdayArea } from './field/workday/workdayArea';
import { foundersArea } from './founders/foundersArea';
import { hostedArea } from './hosted/hostedArea';
import { hrArea } from './hr/hrArea';
import { inboxArea } from './inbox/inboxArea';
import { kpiArea } from './kpi/kpiArea';
import { mapArea } from './map/mapArea';
import { meArea } from './me/meArea';
import { newsArea } from './news/newsArea';
import { payrollArea } from './payroll/payrollArea';
import { printArea } from './print/printArea';
import { purchasingArea } from './purchasing/purchasingArea';
import { reportsArea } from './reports/reportsArea';
import { papersArea } from './requests/papersArea';
import { requestsArea } from './requests/requestsArea';
import { rqArea } from './rq/rqArea';
import { salesArea } from './sales/salesArea';
import { socialArea } from './social/socialArea';
import { targetsArea } from './targets/targetsArea';
import { reviewsArea } from './team/reviewsArea';
import { tasksArea } from './team/tasksArea';
import { teamArea } from './team/teamArea';
import { todayArea } from './today/todayArea';
import { trainingArea } from './training/trainingArea';

/** Every part of the servers, a line each. */
export const areas: readonly Area[] = [
  authArea,
  coreArea,
  hostedArea,
  meArea,
  commentsArea, // its reminders are among what the inbox then counts
  inboxArea,
  requestsArea,
  purchasingArea,
  companyArea,
  rqArea,
  newsArea,
  eventsArea,
  activitiesArea,
  designArea,
  socialArea,
  payrollArea,
  directoryArea,
  fieldArea,
  workdayArea,
  myDayArea,
  clientsArea,
  listsArea,
  lookupArea,
  collectArea,
  foundersArea,
  salesArea,
  reportsArea,
  fieldReportsArea,
  pharmaciesArea,
  visitsArea,
  bonusArea,
  hrArea, // its table of brands says more than the one before
  todayArea,
  kpiArea,
  targetsArea,
  tasksArea,
  teamArea,
  reviewsArea,
  trainingArea,
  mapArea,
  printArea,
  papersArea,
];
