import { renderHook, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';

import { NOTHING_SERVED } from '../../reading/fieldServed';
import { createFieldSource, FieldEnvContext } from '../../reading/fieldSource';
import { NO_FILTERS } from './filters';
import { usePharmacyList } from './usePharmacyList';

test('two answers that disagree on who filters come to rest on the path that has the filters', async () => {
  const request = vi.fn(async (_method: string, path: string) => ({
    mode: path.includes('area=') ? 'phone' : 'server',
    rows: [],
  }));
  const source = createFieldSource(
    fakeReadPorts({ request, now: Date.now, body: { employee: {}, served_capabilities: ['field.pharmacies'] } }),
  );
  const base = { boot: null, served: { ...NOTHING_SERVED, pharmacies: true }, level: null };
  const filters = { ...NO_FILTERS, area: 'mansour' };
  const { result } = renderHook(() => usePharmacyList(base as never, filters, null), {
    wrapper: ({ children }) => <FieldEnvContext value={{ source }}>{children}</FieldEnvContext>,
  });
  // the way back to the first path is from the answer that it had
  await waitFor(() => expect(request).toHaveBeenCalledTimes(2));
  await waitFor(() => expect(result.current).toMatchObject({ read: { status: 'ready' }, body: { server: false } }));
  expect(request.mock.calls.map(([, path]) => path.includes('area='))).toEqual([true, false]);
});
