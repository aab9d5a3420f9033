import type { Area } from './area';
import { authArea } from './auth/authArea';
import { collectArea } from './collect/collectArea';
import { companyArea } from './company/companyArea';
import { coreArea } from './core/coreArea';
import { designArea } from './design/designArea';
import { directoryArea } from './directory/directoryArea';
import { activitiesArea, eventsArea } from './events/eventsArea';
import { clientsArea } from './field/clients/clientsArea';
import { fieldArea } from './field/fieldArea';
import { myDayArea } from './field/myday/myDayArea';
import { fieldReportsArea } from './field/reports/fieldReportsArea';
import { visitsArea } from './field/visits/visitsArea';
import { workdayArea } from './field/workday/workdayArea';
import { hostedArea } from './hosted/hostedArea';
import { inboxArea } from './inbox/inboxArea';
import { mapArea } from './map/mapArea';
import { meArea } from './me/meArea';
import { newsArea } from './news/newsArea';
import { payrollArea } from './payroll/payrollArea';
import { printArea } from './print/printArea';
import { purchasingArea } from './purchasing/purchasingArea';
import { requestsArea } from './requests/requestsArea';
import { rqArea } from './rq/rqArea';
import { salesArea } from './sales/salesArea';
import { samplesArea } from './samples/samplesArea';
import { socialArea } from './social/socialArea';
import { reviewsArea } from './team/reviewsArea';
import { tasksArea } from './team/tasksArea';
import { teamArea } from './team/teamArea';
import { todayArea } from './today/todayArea';

/** Every part of the servers, a line each. */
export const areas: readonly Area[] = [
  authArea,
  coreArea,
  hostedArea,
  meArea,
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
  collectArea,
  salesArea,
  fieldReportsArea,
  visitsArea,
  todayArea,
  tasksArea,
  teamArea,
  reviewsArea,
  mapArea,
  printArea,
  samplesArea,
];
