import { expect, test } from 'vitest';

import { deleteRows, readRows } from '@/features/field/base/hosted';
import { movePlanned, pullPlan, readLocalPlan } from '@/features/field/plan/data/ownPlan';
import { rangeAround, suggestionRange } from '@/features/field/plan/model/planDays';
import { addPlannedVisitsLocal, deletePlannedVisitLocal } from '@/features/field/workday/plannedVisits';

import { clientIdOf } from '../../company/clientId';
import { fieldPhone, SARA } from '../workday/fieldPhone';

const phone = fieldPhone();
const [FROM, TO] = ['2026-04-08', '2026-04-10'];
const shown = () => readLocalPlan(FROM, TO).map(({ client_id, planned_date }) => [client_id, planned_date]);
const plan = (client: number, date: string) =>
  addPlannedVisitsLocal([{ client: { id: clientIdOf(client) }, date, source: 'manual' }]);

test('a row that was removed, here or on another phone, stays away, and an unsent one stays', async () => {
  plan(23, FROM);
  plan(27, '2026-04-09');
  await phone.sendAll();
  await deleteRows('crm_planned_visits', { client_id: `eq.${clientIdOf(27)}` });
  phone.controls().fail({ path: '/rest/v1/crm_planned_visits', method: 'DELETE', status: 503, times: 50 });
  phone.controls().fail({ path: '/rest/v1/crm_planned_visits', method: 'POST', status: 503, times: 50 });
  deletePlannedVisitLocal(readLocalPlan(FROM, FROM)[0]?.id ?? '');
  plan(22, TO);
  await pullPlan(SARA, FROM, TO);
  expect(shown()).toEqual([[clientIdOf(22), TO]]);
});

test('a missed row stays as "moved", and no client is moved onto a day that has it', async () => {
  plan(23, '2026-04-01');
  plan(23, FROM);
  const [missed] = readLocalPlan('2026-04-01', '2026-04-01');
  expect(missed && [movePlanned(missed, FROM), movePlanned(missed, TO)]).toEqual([false, true]);
  await phone.sendAll();
  const rows = await readRows('crm_planned_visits', { client_id: `eq.${clientIdOf(23)}`, order: 'planned_date.asc' });
  expect(rows.map(({ status }) => status)).toEqual(['moved', 'planned', 'planned']);
});

test('weeks run from Saturday, and nothing is suggested for the past', () => {
  expect(rangeAround('2027-01-01', 'week')).toEqual({ from: '2026-12-26', to: '2027-01-01' });
  expect(rangeAround('2028-02-10', 'month')).toEqual({ from: '2028-02-01', to: '2028-02-29' });
  expect(suggestionRange({ from: '2026-03-01', to: '2026-03-07' }, '2026-03-28')).toEqual({
    from: '2026-03-28',
    to: '2026-04-03',
  });
});
