import { FILE_MAX_BYTES } from '@/core/feature/fileError';
import { isRecord } from '@/core/feature/parse';
import { bffFetch } from '@/core/net/bff';
import { pathOf, withQuery } from '@/core/net/paths';

import { readHome, readNotifySettings } from './account';
import { readApprovals, readInvoiceChecks } from './approval';
import { readLibrary, readPapers } from './file';
import { readChain, readOrderDetail, readOrderPlan, readOrders } from './order';
import { readPermitDetail, readPermitPlan, readPermitRows } from './permit';
import { readMissingDates, readRegistrations } from './registration';
import { readNamed, readTaskDetail, readTasks } from './task';
import { readOwnerBrief, readToday } from './today';

export const UPLOAD_MAX_BYTES = FILE_MAX_BYTES;

/** The content of an answer of this side. */
export const dataOf = (body: unknown): unknown => (isRecord(body) && 'data' in body ? body['data'] : body);
const get = async <Data>(path: string, read: (data: unknown) => Data) => read(dataOf((await bffFetch(path)).body));

const task = (id: string, ...tail: string[]) => pathOf('/po/work-tasks', id, ...tail);
const order = (id: string, ...tail: string[]) => pathOf('/po/orders', id, ...tail);

export type TaskScope = 'mine' | 'queue' | 'following' | 'all';

export const poApi = {
  home: () => get('/po/home', readHome),
  today: () => get('/po/today', readToday),
  ownerBrief: () => get('/po/owner-brief', readOwnerBrief),
  notifySettings: () => get('/po/notify-settings', readNotifySettings),

  people: () => get('/po/people', readNamed),
  brands: () => get('/po/brands', readNamed),
  tasks: (scope: TaskScope, status = 'open', { locked = false } = {}) =>
    get(withQuery('/po/work-tasks', { scope, status, include_locked: locked || null, limit: 1000 }), readTasks),
  task: (id: string) => get(task(id), readTaskDetail),

  orders: () => get('/po/orders', readOrders),
  order: (id: string) => get(order(id), readOrderDetail),
  orderPlan: (id: string) => get(order(id), readOrderPlan),
  chain: (id: string) => get(order(id, 'chain'), readChain),
  papers: (id: string) => get(order(id, 'papers'), readPapers),
  permitPlan: (id: string) => get(order(id, 'permit-plan'), readPermitPlan),
  invoiceChecks: (id: string) => get(order(id, 'invoice-checks'), readInvoiceChecks),

  approvals: (status = 'pending', poId?: string) =>
    get(withQuery('/po/approvals', { status, po_id: poId }), readApprovals),
  banks: () => get('/po/banks', readNamed),

  permits: () => get('/po/permits', readPermitRows),
  permit: (key: string) => get(pathOf('/po/permits', key), readPermitDetail),
  registrations: () => get('/po/registrations', readRegistrations),
  missingDates: () => get('/po/registrations/missing-dates', readMissingDates),

  library: () => get('/po/documents', readLibrary),
};
