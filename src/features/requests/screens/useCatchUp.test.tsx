/*
 * Checks when `useCatchUp` asks the server again, by rendering the hook with one snapshot after
 * another and counting the calls of `refresh`.
 */
import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import type { LocalRequestRow } from '../data/localRequests';
import type { OpenSnapshot } from '../requestsSource';
import type { ServicesView } from '../useServices';
import { useCatchUp } from './useCatchUp';

const at = (minute: number) => new Date(Date.UTC(2026, 11, 27, 9, minute)).toISOString();

test('the balances are asked for once for each request that the server has taken since, and for each decision', () => {
  const refresh = vi.fn<() => Promise<void>>();
  const view = { refresh, pullQuietly: () => undefined } as unknown as ServicesView;
  const leave = (id: string, status: string, updatedAt: string) =>
    ({ id, type: 'leave.create', status, updatedAt, body: {}, error: null }) as unknown as LocalRequestRow;
  // `shown` reads this when it is called, so a new value reaches only the snapshots built
  // afterwards.
  let status = 'pending_manager';
  const shown = (receivedAt: string, ...local: LocalRequestRow[]) =>
    ({ requests: [{ id: '7', type: 'leave', status }], local, receivedAt }) as unknown as OpenSnapshot;

  const known = leave('a', 'done', at(1));
  const { rerender } = renderHook((snapshot: OpenSnapshot) => useCatchUp(view, snapshot), {
    initialProps: shown(at(5), known, leave('b', 'pending', at(6))),
  });
  // Row a was done at 9:01, before the balances of 9:05, so they count it already; row b is still
  // pending.
  expect(refresh).not.toHaveBeenCalled();
  const taken = leave('b', 'done', at(7));
  rerender(shown(at(5), known, taken));
  // New arrays with the same content: the hook compares joined text, so nothing is fetched again.
  // At 9:08 the balances are newer than row b, done at 9:07.
  rerender(shown(at(5), known, taken));
  rerender(shown(at(8), known, taken));
  expect(refresh).toHaveBeenCalledTimes(1);
  status = 'approved';
  rerender(shown(at(8), known, taken));
  rerender(shown(at(9), known, taken));
  expect(refresh).toHaveBeenCalledTimes(2);
});
