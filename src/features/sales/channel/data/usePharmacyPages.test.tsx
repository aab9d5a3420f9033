import { act, renderHook, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test } from 'vitest';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';

import { NO_FILTERS } from '../../biStore';
import { monthPeriod } from '../../period';
import { SalesEnvContext } from '../../session/salesEnv';
import { createSalesSource } from '../../source';
import { usePharmacyPages } from './usePharmacyPages';

test('who comes back from a call finds the later pages, and another first page begins anew', async () => {
  let top = 'a';
  const body = { employee: { role_code: 'country_manager' }, served_capabilities: ['sales.vendaro'] };
  async function request(_: string, path: string) {
    const cursor = new URL(path, 'http://tarvo').searchParams.get('cursor') ?? '';
    return { rows: [{ pharmacy_key: cursor || top }], next_cursor: cursor ? null : 'A' };
  }
  const env = { source: createSalesSource(fakeReadPorts({ body, request })) };
  const wrapper = ({ children }: PropsWithChildren) => <SalesEnvContext value={env}>{children}</SalesEnvContext>;
  const slice = { period: monthPeriod(2026, 12), filters: NO_FILTERS };
  const { result, rerender } = renderHook((status: string | null) => usePharmacyPages(slice, status), {
    wrapper,
    initialProps: null as string | null,
  });
  const rows = () => result.current.read.data?.rows.length;
  await waitFor(() => expect(rows()).toBe(1));
  await act(async () => result.current.more?.());
  expect(rows()).toBe(2);
  await act(async () => result.current.read.refresh());
  expect([result.current.read.refreshing, rows()]).toEqual([false, 2]);
  // it has pushed "a" onto the next page, which has to be read again
  top = 'b';
  await act(async () => result.current.read.refresh());
  expect(rows()).toBe(1);
  await act(async () => result.current.more?.());
  expect(rows()).toBe(2);
  rerender('stopped');
  await waitFor(() => expect([result.current.read.dimmed, rows()]).toEqual([false, 1]));
});
