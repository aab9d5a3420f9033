import { isBffError } from '@/core/net/BffError';
import { NoAnswerError } from '@/core/net/NoAnswerError';
import { cryptoUuid } from '@/core/storage/randomValues';

import type { SyncHandler } from '../outbox/syncHandler';
import { type JsonRecord, recordOf, textOf } from '../record';
import type { createMortalPhone } from './mortalPhone';

type Phone = ReturnType<typeof createMortalPhone>;

interface Day {
  readonly uuid: string;
  readonly startRow: string;
  isEnded: boolean;
}

interface Visit {
  readonly uuid: string;
  answer: number;
  isEnded: boolean;
  /** The rows that carry the answer. */
  readonly bundles: string[];
  /** What is in each, by the row that takes it to the visit. */
  readonly photos: Map<string, string>;
  readonly notes: Map<string, string>;
}

interface StoredVisit {
  answer: number;
  isEnded: boolean;
  readonly photos: Map<string, string>;
  readonly notes: Map<string, string>;
}

interface Options {
  pick<Item>(from: readonly Item[]): Item;
  must(isRight: boolean, wrong: string): void;
  /** What the app API has in a file. */
  bytesOf(fileId: string): string | null;
}

/** As the field's handlers do it: the outbox judges these rows by the texts of their errors. */
async function post(phone: Phone, path: string, body: object): Promise<JsonRecord> {
  try {
    return recordOf(await phone.request(path, body));
  } catch (error) {
    if (!isBffError(error)) throw error;
    throw error.kind === 'http' ? new Error(`http_${error.status}`) : new NoAnswerError();
  }
}

/** Tests: days in the field with their visits, photos and voice notes, as the app queues them, and a server for them. */
export function createFieldLife({ pick, must, bytesOf }: Options) {
  const days: Day[] = [];
  const visits: Visit[] = [];
  const stored = { days: new Map<string, { isEnded: boolean }>(), visits: new Map<string, StoredVisit>() };
  const recordings = new Map<string, string>();
  let names = 0;

  function answerTo(path: string, body: JsonRecord): object | null {
    const uuid = textOf(body['uuid']) ?? '';
    const open = [...stored.days].find(([, day]) => !day.isEnded);
    if (path === '/day/start') {
      if (stored.days.has(uuid)) return {};
      must(!open, `day ${uuid} has begun in the middle of ${open?.[0]}`);
      stored.days.set(uuid, { isEnded: false });
      return {};
    }
    if (path === '/day/end') {
      // the request names no day, and ends whichever is open
      must(!open || open[0] === uuid, `the end of ${uuid} has ended ${open?.[0]}`);
      if (open) open[1].isEnded = true;
      return {};
    }
    if (path === '/recording') {
      recordings.set(String(body['path']), String(body['bytes']));
      return {};
    }
    const visit = stored.visits.get(uuid);
    if (path === '/note') {
      if (!visit) return { isUnknown: true };
      const name = String(body['path']);
      visit.notes.set(name, recordings.get(name) ?? 'missing');
      return {};
    }
    if (path !== '/visit') return null;
    const { answer, isEnded } = body;
    const photo = textOf(body['photo']);
    const kept = visit ?? { answer: 0, isEnded: false, photos: new Map(), notes: new Map() };
    stored.visits.set(uuid, kept);
    if (typeof answer === 'number') kept.answer = answer;
    if (isEnded === true) kept.isEnded = true;
    if (photo) kept.photos.set(photo, bytesOf(textOf(body['fileId']) ?? '') ?? 'missing');
    return {};
  }

  /** Everything that one tap queues is in one transaction. */
  function queue(
    phone: Phone,
    operation: string,
    payload: object,
    more: { uuid?: string; after?: string } = {},
  ): string {
    const { uuid: clientUuid, after } = more;
    const row = { entity: operation, operation, payload, clientUuid, dependsOn: after ? [after] : null };
    phone.scheduleDrain(0);
    return phone.enqueueOutbox(row).id;
  }

  function beginOrEndDay(phone: Phone): void {
    const open = days.findLast(({ isEnded }) => !isEnded);
    if (open) {
      queue(phone, 'field.day', { path: '/day/end' }, { uuid: open.uuid, after: open.startRow });
      open.isEnded = true;
      return;
    }
    const uuid = cryptoUuid();
    days.push({ uuid, startRow: queue(phone, 'field.day', { path: '/day/start' }, { uuid }), isEnded: false });
  }

  const openVisit = () => visits.findLast(({ isEnded }) => !isEnded);
  function beginOrEndVisit(phone: Phone): void {
    const open = openVisit();
    const visit: Visit = open ?? {
      uuid: cryptoUuid(),
      answer: 0,
      isEnded: false,
      bundles: [],
      photos: new Map(),
      notes: new Map(),
    };
    const bundle = { answer: visit.answer, isEnded: Boolean(open) };
    visit.bundles.push(queue(phone, 'field.visit', bundle, { uuid: visit.uuid }));
    visit.isEnded = Boolean(open);
    if (!open) visits.push(visit);
  }
  /** What still waits takes the new answer along: sent as it was, it would undo it. */
  function fillIn(phone: Phone): void {
    const visit = openVisit();
    if (!visit) return;
    visit.answer++;
    for (const id of visit.bundles) phone.updateOutboxPayload(id, { answer: visit.answer, isEnded: false });
  }

  function takePhoto(phone: Phone): void {
    const visit = visits.at(-1);
    if (!visit) return;
    const name = `visit photo ${++names}`;
    phone.db.transaction(() => {
      const [upload] = phone.stageAndQueueUploads([
        { uri: phone.photo(name), mime: 'image/jpeg', purpose: 'visit_photo' },
      ]);
      const row = queue(phone, 'field.photo', { photo: name }, { uuid: visit.uuid, after: upload?.id });
      visit.photos.set(row, name);
    });
  }
  function record(phone: Phone): void {
    const visit = visits.at(-1);
    if (!visit) return;
    const path = `note ${++names}`;
    phone.db.transaction(() => {
      const file = queue(phone, 'field.file', { path, bytes: `spoken ${path}` });
      visit.notes.set(queue(phone, 'field.note', { uuid: visit.uuid, path }, { after: file }), path);
    });
  }

  const send =
    (phone: Phone, path?: string): SyncHandler =>
    async (payload, { row }) => {
      const { path: own, ...body } = recordOf(payload);
      const answered = await post(phone, path ?? String(own), {
        uuid: row.client_uuid,
        ...body,
        ...(path ? { path: own } : {}),
      });
      return answered['isUnknown'] ? { ok: false, error: 'visit_not_on_server_yet' } : { ok: true };
    };

  return {
    answerTo,
    /** For each life of the phone. */
    install(phone: Phone): void {
      phone.registerSyncHandler('field.day', send(phone), { subjectOf: () => 'day' });
      phone.registerSyncHandler('field.visit', send(phone, '/visit'));
      phone.registerSyncHandler('field.file', send(phone, '/recording'), { isFile: true });
      phone.registerSyncHandler('field.note', send(phone, '/note'));
      phone.registerSyncHandler('field.photo', async (payload, { row }) => {
        const fileId = phone.serverFileIdOfUpload(row.depends_on?.[0] ?? '');
        if (!fileId) throw new Error('upload_dependency_unresolved');
        await post(phone, '/visit', { uuid: row.client_uuid, ...recordOf(payload), fileId });
        return { ok: true };
      });
    },
    act: (phone: Phone): void => pick([beginOrEndDay, beginOrEndVisit, fillIn, fillIn, takePhoto, record])(phone),
    /** What the server has otherwise than the phone, once everything could be sent. */
    differences(phone: Phone): string[] {
      const wrongs: string[] = [];
      const same = (what: string, here: unknown, there: unknown) => {
        if (JSON.stringify(here) !== JSON.stringify(there)) wrongs.push(`${what}: ${JSON.stringify([here, there])}`);
      };
      // a photo that was too old to be sent says so in its row
      const hasDied = (row: string) => Boolean(phone.getOutbox(row)?.last_error?.startsWith('dependency_unresolvable'));
      same(
        'days',
        days.map(({ uuid, isEnded }) => [uuid, isEnded]),
        [...stored.days].map(([uuid, day]) => [uuid, day.isEnded]),
      );
      for (const visit of visits) {
        const there = stored.visits.get(visit.uuid);
        const photos = [...visit.photos].flatMap(([row, name]) => (hasDied(row) ? [] : `${name}: ${name}`));
        const notes = [...visit.notes.values()].map((path) => `${path}: spoken ${path}`);
        const media = [...(there?.photos ?? []), ...(there?.notes ?? [])].map(([name, bytes]) => `${name}: ${bytes}`);
        // an open visit's last answer goes with its end
        const here = visit.isEnded ? [visit.answer, true] : [false];
        same(`visit ${visit.uuid}`, here, there?.isEnded ? [there.answer, true] : [false]);
        same('photos and voice notes', [...photos, ...notes].toSorted(), media.toSorted());
      }
      return wrongs;
    },
  };
}
