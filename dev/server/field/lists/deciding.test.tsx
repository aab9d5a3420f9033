import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';

import { queryClient } from '@/core/storage/queryCache';
import { useDecideIds, useWaiting } from '@/features/field/assignments/data/useAssignments';

import { idOf } from '../../people';
import { signedInApp } from '../../signedInApp';

const ALI = idOf(1007);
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
