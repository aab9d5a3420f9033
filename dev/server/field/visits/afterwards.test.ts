import { expect, test } from 'vitest';

import { correctEnd } from '@/features/field/visits/data/correctEnd';
import { savePhoto } from '@/features/field/visits/data/savePhoto';
import { correctErrorOf } from '@/features/field/visits/model/endCorrection';
import { endVisit } from '@/features/field/workday/visit/endVisit';
import { fetchVisit } from '@/features/field/workday/visit/fetchVisits';
import { fetchVisitPhotos } from '@/features/field/workday/visit/photos';
import { getSignedVisitPhotoUrls } from '@/features/field/workday/visitReads';
import { files } from '@/platform/files/files';

import type { Visit } from '../../company/records';
import { fieldPhone } from '../workday/fieldPhone';

const phone = fieldPhone();

test('a visit from another phone keeps its answers and every photo, and its end is corrected once', async () => {
  await phone.control('field/openVisit', { client: 22 });
  const visits = await phone.control<Visit[]>('field/visits');
  const visit = await fetchVisit(visits.findLast(({ status }) => status === 'in-progress')?.id ?? '');
  const metadata = { pharmacy: { ordered: true } };
  phone.pass(10);
  await endVisit({ visit, fields: { notes: 'x', metadata } });
  await phone.sendAll();

  const earlier = new Date(Date.parse(visit.started_at) + 300_000).toISOString();
  const correct = (reason: string) => correctEnd(visit.id, earlier, reason).catch(correctErrorOf);
  const ends = [await correct(' a '), await correct('forgot'), await correct('again')];
  expect(ends).toEqual(['reason', undefined, 'already_corrected']);
  expect(await fetchVisit(visit.id)).toMatchObject({ status: 'completed', ended_at: earlier, metadata });

  for (const name of ['first', 'second']) {
    files.write(`cache/${name}`, new TextEncoder().encode(name));
    await savePhoto(visit.id, { uri: files.uri(`cache/${name}`), lat: null, lng: null, takenAt: earlier });
  }
  const links = await getSignedVisitPhotoUrls((await fetchVisitPhotos(visit.id)).map((photo) => photo.storage_path));
  const pictures = await Promise.all(Object.values(links).map(async (url) => (await fetch(url)).text()));
  expect(pictures.toSorted()).toEqual(['first', 'second']);
});
