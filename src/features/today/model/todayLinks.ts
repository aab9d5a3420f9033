import type { EntryLinks } from '@/core/feature/area';
import { REQUEST_MUTATION, retryRequestPath } from '@/features/design/links';
import { eventPath } from '@/features/events/links';
import { APPROVALS_PATH, approvalPath } from '@/features/inbox/links';
import { OFFLINE_PATH } from '@/features/me/links';
import {
  editFormPath,
  editPath,
  LEAVE_PATH,
  leaveFormPath,
  REQUESTS_PATH,
  requestPath,
} from '@/features/requests/links';
import { REVIEW360_PATH } from '@/features/team/links';

import { NO_PULSE_LINKS, type PulseLinks } from './pulseVM';

type Path = string | null;
type ById = (id: string) => Path;

/** Where the cards of Today lead. Null: nowhere, and the row says so by having no arrow. */
export interface TodayLinks extends PulseLinks {
  readonly inbox: Path;
  readonly offlineLibrary: Path;
  readonly request: ById;
  readonly requestsAll: Path;
  editRequest(rowId: string, type?: string): Path;
  readonly requestLeave: Path;
  readonly leave: Path;
  readonly payslip: ById;
  readonly post: ById;
  readonly newsAll: Path;
  readonly event: ById;
  readonly salesAll: Path;
  readonly teamByRep: Path;
  readonly ownerDetails: Path;
  readonly vendaro: Path;
  readonly alpha: Path;
  readonly targetsOverview: Path;
}

const nowhere: ById = () => null;

const TODAY_LINKS: TodayLinks = {
  ...NO_PULSE_LINKS,
  inbox: '/inbox',
  offlineLibrary: OFFLINE_PATH,
  approval: (ref) => approvalPath(ref),
  approvalsList: APPROVALS_PATH,
  hrQueue: APPROVALS_PATH,
  review360: REVIEW360_PATH,
  request: requestPath,
  requestsAll: REQUESTS_PATH,
  editRequest: (rowId, type = '') =>
    type === REQUEST_MUTATION ? retryRequestPath(rowId) : editFormPath(type, rowId) ? editPath(rowId) : null,
  requestLeave: leaveFormPath(),
  leave: LEAVE_PATH,
  payslip: nowhere,
  post: nowhere,
  newsAll: null,
  event: nowhere,
  salesAll: null,
  teamByRep: null,
  ownerDetails: null,
  vendaro: null,
  alpha: null,
  targetsOverview: null,
};

export function todayLinksFor({ payroll, sales, news, events, training }: EntryLinks): TodayLinks {
  return {
    ...TODAY_LINKS,
    ...(payroll && { payslip: payroll.payslip, hrInfo: payroll.hrInfo }),
    ...(sales && {
      salesAll: sales.mySales,
      teamByRep: sales.targets,
      ownerDetails: sales.erp ?? sales.mySales,
      vendaro: sales.mySales,
      alpha: sales.erp,
      targetsOverview: sales.targetsOverview,
    }),
    ...(news && { post: news.post, newsAll: news.feed }),
    ...(events?.events && { event: (id: string) => (id ? eventPath(id) : null) }),
    ...(training && { training: training.ref }),
  };
}
