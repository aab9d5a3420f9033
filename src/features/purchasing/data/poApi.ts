import { FILE_MAX_BYTES } from '@/core/feature/fileError';
import { isRecord, type JsonRecord, recordOf, textOf } from '@/core/feature/parse';
import { bffFetch } from '@/core/net/bff';
import type { BffOptions } from '@/core/net/bffClient';
import { pathOf, withQuery } from '@/core/net/paths';
import { useSyncStore } from '@/core/sync/syncStore';
import { clock } from '@/platform/clock/clock';

import { type PoNotifySettings, readHome, readNotifySettings } from './account';
import { readApprovals, readInvoiceChecks } from './approval';
import { isUnanswered, PoLocalError, statusOf } from './failure';
import { readLibrary, readPapers } from './file';
import { buildMultipart, uploadFields, type UploadFile, type UploadTarget } from './multipart';
import { readChain, readOrderDetail, readOrderPlan, readOrders } from './order';
import { readPermitDetail, readPermitPlan, readPermitRows } from './permit';
import { readMissingDates, readRegistrations } from './registration';
import { poSession } from './session';
import { readNamed, readTaskDetail, readTasks } from './task';
import { readOwnerBrief, readToday } from './today';

export const UPLOAD_MAX_BYTES = FILE_MAX_BYTES;
const UPLOAD_TIMEOUT_MS = 90_000;

const dataOf = (body: unknown): unknown => (isRecord(body) && 'data' in body ? body['data'] : body);
const get = async <Data>(path: string, read: (data: unknown) => Data) => read(dataOf((await bffFetch(path)).body));

/** Nothing is queued. Whatever changed the server, or may have, makes every read stale. */
async function write(method: string, path: string, body?: unknown, options?: BffOptions): Promise<unknown> {
  const { memo } = poSession().state();
  const wasOffline = !useSyncStore.getState().isOnline;
  try {
    const answer = await bffFetch(path, { ...options, method, body });
    memo.wrote();
    return dataOf(answer.body);
  } catch (error) {
    // without a connection it never left, and need not be told as "may have been saved"
    if (wasOffline && recordOf(error)['kind'] === 'network')
      throw Object.assign(new Error('offline'), { kind: 'offline' });
    if (isUnanswered(error) || statusOf(error) === 409) memo.wrote();
    throw error;
  }
}

const task = (id: string, ...tail: string[]) => pathOf('/po/work-tasks', id, ...tail);
const order = (id: string, ...tail: string[]) => pathOf('/po/orders', id, ...tail);

export type TaskScope = 'mine' | 'queue' | 'following' | 'all';

export const poApi = {
  home: () => get('/po/home', readHome),
  link: async (code: string) => readHome(await write('POST', '/po/link', { code })),
  today: () => get('/po/today', readToday),
  ownerBrief: () => get('/po/owner-brief', readOwnerBrief),
  notifySettings: () => get('/po/notify-settings', readNotifySettings),
  saveNotifySettings: (settings: Omit<PoNotifySettings, 'app_linked'>) => write('PUT', '/po/notify-settings', settings),

  people: () => get('/po/people', readNamed),
  brands: () => get('/po/brands', readNamed),
  tasks: (scope: TaskScope, status = 'open', { locked = false } = {}) =>
    get(withQuery('/po/work-tasks', { scope, status, include_locked: locked || null, limit: 1000 }), readTasks),
  task: (id: string) => get(task(id), readTaskDetail),
  createTask: async (body: JsonRecord) => textOf(recordOf(await write('POST', '/po/work-tasks', body))['id']),
  updateTask: (id: string, body: JsonRecord) => write('POST', task(id, 'updates'), body),
  setStatus: (id: string, status: string) => write('POST', task(id, 'status'), { status }),
  setResult: (id: string, result: string | null) => write('POST', task(id, 'result'), { result }),
  assign: (id: string, to: { user_id: string } | { role: string | null }) => write('POST', task(id, 'assign'), to),
  addPerson: (id: string, user_id: string, kind: 'helper' | 'follower') =>
    write('POST', task(id, 'people'), { user_id, kind }),
  removePerson: (id: string, userId: string) => write('DELETE', task(id, 'people', userId)),
  moveStage: (id: string, body: JsonRecord) => write('POST', task(id, 'stage'), body),

  orders: () => get('/po/orders', readOrders),
  order: (id: string) => get(order(id), readOrderDetail),
  orderPlan: (id: string) => get(order(id), readOrderPlan),
  chain: (id: string) => get(order(id, 'chain'), readChain),
  papers: (id: string) => get(order(id, 'papers'), readPapers),
  permitPlan: (id: string) => get(order(id, 'permit-plan'), readPermitPlan),
  invoiceChecks: (id: string) => get(order(id, 'invoice-checks'), readInvoiceChecks),
  addInvoiceCheck: (id: string, n: number, items: JsonRecord) =>
    write('POST', order(id, 'invoice-checks'), { installment_no: n, items }),

  approvals: (status = 'pending', poId?: string) =>
    get(withQuery('/po/approvals', { status, po_id: poId }), readApprovals),
  decide: (id: string, body: JsonRecord) => write('POST', pathOf('/po/approvals', id, 'decide'), body),
  banks: () => get('/po/banks', readNamed),

  permits: () => get('/po/permits', readPermitRows),
  permit: (key: string) => get(pathOf('/po/permits', key), readPermitDetail),
  registrations: () => get('/po/registrations', readRegistrations),
  missingDates: () => get('/po/registrations/missing-dates', readMissingDates),
  putRegistrationDates: (skuId: string, dates: { approved_on: string; expires_on: string }) =>
    write('PUT', pathOf('/po/registrations', skuId, 'dates'), dates),

  library: () => get('/po/documents', readLibrary),
  async upload(target: UploadTarget, file: UploadFile, documentType: string, subtype?: string): Promise<void> {
    if (file.bytes.length > UPLOAD_MAX_BYTES) throw new PoLocalError(413, 'too_large');
    const session = poSession();
    const { body, contentType } = buildMultipart(uploadFields(target, documentType, subtype), file);
    const options = { headers: { 'Content-Type': contentType }, timeoutMs: UPLOAD_TIMEOUT_MS };
    const data = await write('POST', '/po/documents/upload', body, options);
    if (recordOf(data)['shipment_tracking'] === 'starting') session.set({ trackingAt: clock.now() });
  },
};
