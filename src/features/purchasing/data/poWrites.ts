import { agrees, type Answer } from '@/core/feature/agrees';
import { failureOf, localFailure } from '@/core/feature/failureOf';
import type { OnlineWrite } from '@/core/feature/onlineWrite';
import { type JsonRecord, listOf, recordOf, textOf } from '@/core/feature/parse';
import type { WriteMethod } from '@/core/feature/pathSource';
import { demandList, type Repeat } from '@/core/feature/repeat';
import type { Road } from '@/core/feature/roads';
import { bffFetch } from '@/core/net/bff';
import type { BffOptions } from '@/core/net/bffClient';
import { pathOf, withQuery } from '@/core/net/paths';
import { clock } from '@/platform/clock/clock';

import { type PoNotifySettings, readHome } from './account';
import { poReason } from './failure';
import { refreshPoHome } from './homeSync';
import { buildMultipart, inHeader, uploadFields, type UploadFile, type UploadTarget } from './multipart';
import { dataOf, poApi, UPLOAD_MAX_BYTES } from './poApi';
import { poSession } from './session';

const UPLOAD_TIMEOUT_MS = 90_000;

/** The server words some refusals itself, so what it says travels with the failure. */
const poRoad =
  (options: BffOptions = {}): Road =>
  async (method, path, body) => {
    try {
      const answer = await bffFetch(path, { body: method === 'DELETE' ? undefined : body, ...options, method });
      // some gateway's page
      if (typeof answer.body === 'string') return localFailure('error', 'unreadable', true);
      return { kind: 'ok', body: dataOf(answer.body) };
    } catch (error) {
      return Object.assign(failureOf(error), { serverMessage: recordOf(error)['serverMessage'] });
    }
  };

/** An answer without what it should give is none: the change may have been saved. */
const giving =
  (has: (answer: unknown) => boolean): Road =>
  async (...sent) => {
    const outcome = await poRoad()(...sent);
    return outcome.kind === 'ok' && !has(outcome.body) ? localFailure('error', 'unreadable', true) : outcome;
  };

/** Nothing is queued. Whatever changed the server, or may have, makes every read stale. */
function write<Body extends object>(
  method: WriteMethod,
  path: string,
  body: Body,
  repeat: Repeat<Body> = 'harmless',
): OnlineWrite<Body> {
  const { memo } = poSession().state();
  return {
    method,
    path,
    body,
    repeat,
    via: poRoad(),
    after(end) {
      if (end.kind !== 'refused' || end.failure.kind === 'conflict') memo.wrote();
    },
  };
}

/** A colleague can make an equal record. */
function isMine(name: unknown): Answer {
  const { cache } = poSession().state();
  return name ? cache?.state !== 'linked' || name === cache.home.full_name : null;
}

const get = async (path: string): Promise<unknown> => dataOf((await bffFetch(path)).body);

/** The lists don't say when a task was made, but its history does. */
async function datedTasks(says: object): Promise<readonly object[]> {
  const tasks = demandList(
    { tasks: await get(withQuery('/po/work-tasks', { scope: 'all', status: 'open', limit: 1000 })) },
    'tasks',
  );
  const alike = tasks.filter((each) => agrees(each, says) !== false);
  return Promise.all(
    alike.map(async (each) => {
      const events = demandList(await get(task(String(each['id']))), 'events');
      const times = listOf(events, (event) => textOf(recordOf(event)['created_at']));
      return Object.assign(each, { created_at: times.toSorted((a, b) => a.localeCompare(b))[0] });
    }),
  );
}

const task = (id: string, ...tail: string[]) => pathOf('/po/work-tasks', id, ...tail);

/** No more than was sent: the server adds the order's brand. */
const taskSays = (body: JsonRecord) =>
  Object.fromEntries(
    ['title', 'details', 'assignee_user_id', 'brand_id', 'po_id'].flatMap((name) =>
      body[name] === undefined ? [] : [[name, body[name]]],
    ),
  );
const history = (id: string) => ({
  list: async () => demandList(await get(task(id)), 'events'),
  time: 'created_at',
  by: (event: JsonRecord) => isMine(event['actor_name']),
});

export const poWrites = {
  link(code: string): OnlineWrite {
    const session = poSession();
    return {
      method: 'POST',
      path: '/po/link',
      body: { code },
      // a code serves once, so that a repeat would only hear that it is used up
      repeat: {
        about: 'link',
        look: () =>
          poApi.home().catch((error: unknown) => {
            if (poReason(error) === 'app_not_linked') return null;
            throw error;
          }),
      },
      via: giving((answer) => readHome(answer) !== null),
      after(end) {
        const home = 'answer' in end ? readHome(end.answer) : null;
        if (home) session.rememberHome(home);
        const mayBeLinked =
          home !== null || end.kind === 'unsure' || ('failure' in end && poReason(end.failure) === 'already_linked');
        if (mayBeLinked && session.isCurrent()) void refreshPoHome(true);
      },
    };
  },
  saveNotifySettings: (settings: Omit<PoNotifySettings, 'app_linked'>) => write('PUT', '/po/notify-settings', settings),

  /** Answers the task, or at least its id. */
  createTask: (body: JsonRecord) => ({
    ...write('POST', '/po/work-tasks', body, {
      about: textOf(body['po_id']) ?? '',
      many: true,
      says: taskSays(body),
      list: (_, said) => datedTasks(said),
      time: 'created_at',
      by: (record) => isMine(record['creator_name']),
    }),
    via: giving((answer) => createdTask(answer) !== null),
  }),
  updateTask: (id: string, body: JsonRecord) =>
    write('POST', task(id, 'updates'), body, {
      about: id,
      says: body['due_date'] ? { meta: { new: body['due_date'] } } : { text: body['comment'] },
      ...history(id),
    }),
  setStatus: (id: string, status: string) => write('POST', task(id, 'status'), { status }),
  setResult: (id: string, result: string | null) => write('POST', task(id, 'result'), { result }),
  assign: (id: string, to: { user_id: string } | { role: string | null }) => write('POST', task(id, 'assign'), to),
  addPerson: (id: string, user_id: string, kind: 'helper' | 'follower') =>
    write('POST', task(id, 'people'), { user_id, kind }),
  removePerson: (id: string, userId: string) => write('DELETE', task(id, 'people', userId), {}),
  /** A repeat would stand in the history. */
  moveStage: (id: string, body: JsonRecord) =>
    write('POST', task(id, 'stage'), body, {
      about: id,
      says: { meta: { stage: body['stage'], note: body['note'] } },
      ...history(id),
    }),

  addInvoiceCheck: (id: string, n: number, items: JsonRecord) =>
    write(
      'POST',
      pathOf('/po/orders', id, 'invoice-checks'),
      { installment_no: n, items },
      {
        about: id,
        says: { installment_no: n, items },
        list: async () => demandList(await get(pathOf('/po/orders', id, 'invoice-checks')), 'checks'),
        time: 'checked_at',
        by: (check) => isMine(check['checked_by_name']),
      },
    ),
  decide: (id: string, body: JsonRecord) => write('POST', pathOf('/po/approvals', id, 'decide'), body),
  putRegistrationDates: (skuId: string, dates: { approved_on: string; expires_on: string }) =>
    write('PUT', pathOf('/po/registrations', skuId, 'dates'), dates),

  upload(target: UploadTarget, file: UploadFile, documentType: string, subtype?: string): OnlineWrite<JsonRecord> {
    const session = poSession();
    const fields = uploadFields(target, documentType, subtype);
    const about: JsonRecord = {
      ...Object.fromEntries(fields),
      file_name: inHeader(file.name),
      size: file.bytes.length,
    };
    const via: Road = async (method, path) => {
      if (file.bytes.length > UPLOAD_MAX_BYTES) return { ...localFailure('invalid', 'too_large'), status: 413 };
      const { body, contentType } = buildMultipart(fields, file);
      const options = { body, headers: { 'Content-Type': contentType }, timeoutMs: UPLOAD_TIMEOUT_MS };
      const outcome = await poRoad(options)(method, path, {});
      if (outcome.kind === 'ok' && recordOf(outcome.body)['shipment_tracking'] === 'starting')
        session.set({ trackingAt: clock.now() });
      return outcome;
    };
    return {
      ...write('POST', '/po/documents/upload', about, {
        about: target.entityId,
        says: { file_name: about['file_name'], document_type: about['document_type'] },
        list: async () =>
          demandList(
            await get(target.entityType === 'task' ? task(target.entityId) : pathOf('/po/orders', target.entityId)),
            'documents',
          ),
        time: 'uploaded_at',
        by: (document) => isMine(document['uploaded_by_name']),
      }),
      via,
    };
  },
};

/** Of what a new task was answered with. */
export const createdTask = (answer: unknown): string | null => textOf(recordOf(answer)['id']);
