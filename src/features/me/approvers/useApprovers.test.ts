import { expect, test } from 'vitest';

import { changeBody, parseSampleApprovers } from '../data/sampleApprovers';
import { createApproversStore } from './useApprovers';

const person = (id: string) => ({ employee_id: id, name: { ar: id, en: id }, job_title: null });
const lists = (...ids: string[]) => ({ approvers: ids.map(person), candidates: [] });

test('an answer from before a change does not bring back who was taken off', async () => {
  const answers: ((body: unknown) => void)[] = [];
  let posted: unknown = null;
  const { store, reload, change } = createApproversStore({
    fetchSampleApprovers: () => new Promise((resolve) => answers.push(resolve)),
    async postSampleApprovers(body) {
      posted = body;
      return lists('2');
    },
  });
  const ids = () => store.getState().data?.approvers.map(({ id }) => id);
  const reading = reload();
  expect(await change(changeBody([], ['1']))).toBe(true);
  answers[0]?.(lists('1', '2'));
  await reading;
  expect([posted, ids(), store.getState().fetch]).toEqual([{ add: [], remove: ['1'] }, ['2'], 'ok']);

  const again = reload();
  answers[1]?.({ approvers: 'all' });
  await again;
  expect([ids(), store.getState().fetch]).toEqual([['2'], 'error']);
});

test('whoever has no name is left out', () => {
  const body = { approvers: [person('1'), { employee_id: '2' }, 5] };
  expect(parseSampleApprovers(body)).toMatchObject({ approvers: [{ id: '1' }], candidates: [] });
});
