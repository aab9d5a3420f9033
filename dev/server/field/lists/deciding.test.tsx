import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { queryClient } from '@/core/storage/queryCache';
import { useDecideIds, useWaiting } from '@/features/field/assignments/data/useAssignments';
import { useRepLists } from '@/features/field/assignments/data/useRepLists';
import { useRepActions } from '@/features/field/assignments/screens/useRepActions';

import { idOf } from '../../people';
import { signedInApp } from '../../signedInApp';

const [ALI, AHMED] = [1007, 1062].map(idOf) as [string, string];
const PATIENT = { timeout: 4000 };

afterEach(() => {
  cleanup();
  queryClient.clear();
});

test('a client whose approval has failed waits again, also when the list cannot be read', async () => {
  const app = await signedInApp(1002);
  const { result } = renderHook(() => ({ waiting: useWaiting(ALI, true), one: useDecideIds(ALI) }));
  const ids = () => result.current.waiting.data?.pages.flatMap(({ items }) => items.map(({ id }) => id)) ?? [];
  await waitFor(() => expect(ids()).toHaveLength(1), PATIENT);
  const before = ids();

  for (const path of ['/field/assignments/decide', '/field/assignments/waiting'])
    app.controls.fail({ path, status: 500, times: 9 });
  const outcome = await act(async () => result.current.one.change({ action: 'approve', ids: before }));
  expect([outcome, ids()]).toEqual([{ ok: false }, before]);
  await waitFor(() => expect(result.current.waiting.isFetching).toBe(false), PATIENT);
  await app.stop();
});

test.each([
  ['saved', true, 3, false],
  ['never arrived', false, 4, true],
])('"press again" is said over the client that it means: %s', async (_, applied, left, isSaid) => {
  const app = await signedInApp(1001);
  const { result } = renderHook(() => {
    const lists = useRepLists(AHMED, true);
    return { lists, actions: useRepActions(viewContext(0, 'en'), AHMED, lists) };
  });
  await waitFor(() => expect(result.current.lists.waitingItems).toHaveLength(4), PATIENT);
  app.controls.fail({ path: '/field/assignments/decide', applied, status: 504, times: 2 });
  const [first] = result.current.lists.waitingItems;
  await act(() => result.current.actions.decide(first as never, 'approve'));
  await waitFor(() => expect(result.current.lists.shown?.isFetching).toBe(false), PATIENT);
  expect([result.current.lists.waitingItems.length, result.current.actions.notice !== null]).toEqual([left, isSaid]);
  await app.stop();
});
