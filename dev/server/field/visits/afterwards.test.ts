import { expect, test } from 'vitest';

import { listQueued } from '@/core/feature/queued';
import { realWritePorts } from '@/core/feature/writePorts';
import { unsentCount } from '@/core/session/auth';
import { queryClient } from '@/core/storage/queryCache';
import { fetchClientChanges } from '@/features/field/clientbook/clientChanges';
import { registerClientHandlers } from '@/features/field/clientbook/install';
import { correctEnd } from '@/features/field/visits/data/correctEnd';
import { keepPhoto } from '@/features/field/visits/data/keepPhoto';
import { reportPin } from '@/features/field/visits/data/reportPin';
import { correctErrorOf } from '@/features/field/visits/model/endCorrection';
import { dropDraft, keepDraft, leftOverDraft, readDraft } from '@/features/field/visits/model/visitDraft';
import { endVisit } from '@/features/field/workday/visit/endVisit';
import { fetchVisit } from '@/features/field/workday/visit/fetchVisits';
import { fetchVisitPhotos } from '@/features/field/workday/visit/photos';
import { startVisit } from '@/features/field/workday/visit/startVisit';
import { getSignedVisitPhotoUrls } from '@/features/field/workday/visitReads';
import { queueVM } from '@/features/me/queue/queueVM';
import { keyContext } from '@/features/me/testing/keyContext';
import { files } from '@/platform/files/files';

import { clientIdOf } from '../../company/clientId';
import type { Visit } from '../../company/records';
import { fieldPhone } from '../workday/fieldPhone';

const phone = fieldPhone();

test('a visit from another phone keeps its answers and every photo, and its end is corrected once', async () => {
  await phone.control('field/openVisit', { client: 22 });
  const visits = await phone.control<Visit[]>('field/visits');
  const visit = await fetchVisit(visits.findLast(({ status }) => status === 'in-progress')?.id ?? '');
  const metadata = { pharmacy: { ordered: true } };
  phone.pass(10);
  await phone.send(endVisit({ visit, fields: { notes: 'x', metadata } }));
  await phone.sendAll();

  const earlier = new Date(Date.parse(visit.started_at) + 300_000).toISOString();
  const correct = async (reason: string) => {
    const end = await phone.send(correctEnd(visit.id, earlier, reason));
    return end.kind === 'refused' ? correctErrorOf(end.failure) : end.kind;
  };
  const ends = [await correct(' a '), await correct('forgot'), await correct('again')];
  expect(ends).toEqual(['reason', 'done', 'already_corrected']);
  expect(await fetchVisit(visit.id)).toMatchObject({ status: 'completed', ended_at: earlier, metadata });

  for (const name of ['first', 'second']) {
    files.write(`cache/${name}`, new TextEncoder().encode(name));
    keepPhoto(visit.id, { uri: files.uri(`cache/${name}`), lat: null, lng: null, takenAt: earlier });
    files.remove(`cache/${name}`);
  }
  // one does not arrive, and the answer about the other is lost
  phone.controls().fail({ path: '/storage/v1/object/*', status: 503 });
  phone.controls().fail({ path: '/rest/v1/crm_visit_photos', method: 'POST', drop: 'after' });
  expect((await fetchVisitPhotos(visit.id)).map((photo) => photo.pending_sync)).toEqual([true, true]);
  expect(await unsentCount()).toBeGreaterThan(0); // a sign-out warns of them
  await phone.sendAll();
  expect([await unsentCount(), phone.unsent(), files.list('documents/offline-media')]).toEqual([0, [], []]);
  const links = await getSignedVisitPhotoUrls((await fetchVisitPhotos(visit.id)).map((photo) => photo.storage_path));
  const pictures = await Promise.all(Object.values(links).map(async (url) => (await fetch(url)).text()));
  expect(pictures.toSorted()).toEqual(['first', 'second']);
});

test('a photo shows at once without a network, and can be given up when the server refuses it', async () => {
  await phone.control('field/openVisit', { client: 22 });
  const id =
    (await phone.control<Visit[]>('field/visits')).findLast(({ status }) => status === 'in-progress')?.id ?? '';
  files.write('cache/door', new TextEncoder().encode('door'));
  phone.controls().fail({ path: '/rest/v1/crm_visit_photos', method: 'POST', status: 403, times: 0 });
  await phone.setOnline(false);
  keepPhoto(id, { uri: files.uri('cache/door'), lat: null, lng: null, takenAt: '' });
  const row = listQueued().findLast(({ entity }) => entity === 'visit_photo')?.id ?? '';
  queryClient.setQueryData(['crm-visit-photos', id], [{ id: 'sent before', storage_path: 'door.jpg' }]);
  expect(await fetchVisitPhotos(id)).toMatchObject([{ pending_sync: true }, { id: 'sent before' }]);
  await phone.setOnline(true);
  await phone.sendAll();
  expect(await fetchVisitPhotos(id)).toMatchObject([{ is_refused: true, pending_sync: false }]);
  expect(queueVM(keyContext(), listQueued())).toMatchObject([
    { key: 'returned', rows: [{ id: row, canDiscard: true }] },
  ]);
  realWritePorts.discard(row);
  expect([await unsentCount(), await fetchVisitPhotos(id), files.list('documents/offline-media')]).toEqual([0, [], []]);
});

test('the words for a visit that another phone has ended outlast the next visit', () => {
  const typed = { ...readDraft('first'), notes: 'asked for samples' };
  keepDraft(typed);
  keepDraft(readDraft('second')); // as its form does when it opens
  expect([leftOverDraft('first')?.notes, leftOverDraft('second')]).toEqual(['asked for samples', null]);
  dropDraft('second');
  expect(leftOverDraft('first')).toEqual(typed);
});

test("a wrong pin is reported from a visit with the visit's own photo, once it has a place", async () => {
  registerClientHandlers();
  await phone.setOnline(false);
  const { visit } = await startVisit({ client: { id: clientIdOf(23) }, deferFix: true });
  const [place, takenAt] = [{ lat: 33.3155, lng: 44.3601 }, visit.started_at];
  const reports = [];
  for (const accuracy of [400, 9]) {
    files.write('cache/door', new TextEncoder().encode('door'));
    keepPhoto(visit.id, { uri: files.uri('cache/door'), ...place, accuracy, takenAt, mocked: true }, 'place');
    reports.push(reportPin(visit.id));
  }
  expect(reports).toEqual([false, true]);
  await phone.setOnline(true);
  await phone.sendAll();
  const asked = (await fetchClientChanges()).mine.filter(({ client_id }) => client_id === clientIdOf(23));
  expect(asked).toMatchObject([
    { status: 'pending', changes: { location: place }, photos: [{ accuracy_m: 9, mocked: true }] },
  ]);
});
