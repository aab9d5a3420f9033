import { expect, test, vi } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';

import { parseSampleApprovers } from '../data/sampleApprovers';
import { createApproversStore } from './useApprovers';

const person = (id: string) => ({ employee_id: id, name: { ar: id, en: id }, job_title: null });
const lists = (...ids: string[]) => ({ approvers: ids.map(person), candidates: [] });

test('an answer from before a change does not bring back who was taken off', async () => {
  const answers: ((body: unknown) => void)[] = [];
  const { store, reload, change } = createApproversStore({
    fetchSampleApprovers: () => new Promise((resolve) => answers.push(resolve)),
  });
  const ids = () => store.getState().data?.approvers.map(({ id }) => id);
  const reading = reload();
  const { after } = change({ add: [], remove: ['1'] });
  after?.({ kind: 'done', answer: lists('2') });
  answers[0]?.(lists('1', '2'));
  await reading;
  expect([ids(), store.getState().fetch]).toEqual([['2'], 'ok']);

  // nobody knows what came of it
  after?.({ kind: 'unsure', failure: localFailure('offline') });
  answers[1]?.({ approvers: 'all' });
  await vi.waitFor(() => expect([ids(), store.getState().fetch]).toEqual([['2'], 'error']));
});

test('whoever has no name is left out', () => {
  const body = { approvers: [person('1'), { employee_id: '2' }, 5] };
  expect(parseSampleApprovers(body)).toMatchObject({ approvers: [{ id: '1' }], candidates: [] });
});
