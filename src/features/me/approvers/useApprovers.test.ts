import { expect, test } from 'vitest';

import { localFailure } from '@/core/feature/failureOf';

import { parseSampleApprovers } from '../data/sampleApprovers';
import { createApproversStore } from './useApprovers';

const person = (id: string) => ({ employee_id: id, name: { ar: id, en: id }, job_title: null });
const lists = (...ids: string[]) => ({ approvers: ids.map(person), candidates: [] });

test('an answer from before a change does not bring back who was taken off', async () => {
  const answers: ((body: unknown) => void)[] = [];
  const { store, reload, isMade } = createApproversStore({
    fetchSampleApprovers: () => new Promise((resolve) => answers.push(resolve)),
  });
  const ids = () => store.getState().data?.approvers.map(({ id }) => id);
  const reading = reload();
  const change = { add: [], remove: ['1'] };
  expect(await isMade(change, { kind: 'done', answer: lists('2') })).toBe(true);
  answers[0]?.(lists('1', '2'));
  await reading;
  expect([ids(), store.getState().fetch]).toEqual([['2'], 'ok']);

  // no answer came: the list tells, if it can be had
  const unsure = { kind: 'unsure', failure: localFailure('offline') } as const;
  const wasMade = (at: number, list: object) => {
    const made = isMade({ add: ['3'], remove: [] }, unsure);
    answers[at]?.(list);
    return made;
  };
  expect([await wasMade(1, { approvers: 'all' }), ids(), store.getState().fetch]).toEqual([false, ['2'], 'error']);
  expect([await wasMade(2, lists('2')), await wasMade(3, lists('2', '3'))]).toEqual([false, true]);
});

test('whoever has no name is left out', () => {
  const body = { approvers: [person('1'), { employee_id: '2' }, 5] };
  expect(parseSampleApprovers(body)).toMatchObject({ approvers: [{ id: '1' }], candidates: [] });
});
