import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';

import type { ConfFile } from '../data/confFiles';
import { useConfFiles } from './useConfFiles';

test('a file that failed is sent again as the same one, or taken away', async () => {
  const tries: string[] = [];
  let isOnline = false;
  let next: ConfFile | 'cancelled' | 'bad_file' = { uri: 'a', mime: 'application/pdf', size: 9, clientUuid: 'u1' };
  const ports = {
    pick: async () => next,
    upload: async ({ clientUuid }: ConfFile) => {
      tries.push(clientUuid);
      if (!isOnline) throw new Error('offline');
      return `f-${clientUuid}`;
    },
  };
  const { result } = renderHook(() => useConfFiles(2, ports));
  const add = () => act(() => result.current.add('pdf'));
  const states = () => result.current.uploads.map(({ state, fileId }) => fileId ?? state);

  await add();
  next = { ...next, clientUuid: 'u2' };
  await add();
  await add(); // there is room for two
  expect(states()).toEqual(['failed', 'failed']);
  isOnline = true;
  await act(async () => {
    const [first, second] = result.current.uploads;
    if (first) result.current.retry(first);
    if (second) result.current.remove(second);
  });
  expect([states(), tries]).toEqual([['f-u1'], ['u1', 'u2', 'u1']]);

  next = 'bad_file';
  await add();
  expect([result.current.isBad, states().length]).toEqual([true, 1]);
});
