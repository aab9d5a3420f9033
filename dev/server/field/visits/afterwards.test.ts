import { expect, test } from 'vitest';

import { correctEnd } from '@/features/field/visits/data/correctEnd';
import { correctErrorOf } from '@/features/field/visits/model/endCorrection';
import { endVisit } from '@/features/field/workday/visit/endVisit';
import { fetchVisit } from '@/features/field/workday/visit/fetchVisits';

import type { Visit } from '../../company/records';
import { fieldPhone } from '../workday/fieldPhone';

const phone = fieldPhone();

test('a visit from another phone keeps its answers, and its end is corrected once', async () => {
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
});
