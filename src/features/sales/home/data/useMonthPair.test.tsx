import { renderHook, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test } from 'vitest';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';

import { SalesEnvContext } from '../../session/salesEnv';
import { createSalesSource } from '../../source';
import { iqd, NOW } from '../../testing/december';
import { useMonthPair } from './useMonthPair';

test('a month is compared with its own base only: one that failed is none, nor is one that was still running', async () => {
  const sold: Record<string, number> = { '2026-09': 9, '2026-10': 10, '2026-11': 11, '2026-12': 5 };
  async function request(_: string, path: string) {
    const month = new URL(path, 'http://tarvo').searchParams.get('period') ?? '';
    if (!sold[month]) throw new Error('no answer');
    return { vendaro: { net: iqd(sold[month]) } };
  }
  const body = { employee: { is_owner: true }, served_capabilities: ['sales.vendaro'] };
  const env = { source: createSalesSource(fakeReadPorts({ body, request, now: () => NOW })) };
  const wrapper = ({ children }: PropsWithChildren) => <SalesEnvContext value={env}>{children}</SalesEnvContext>;
  const { result, rerender } = renderHook(
    ([period = '', base = '']: readonly string[]) => useMonthPair('vendaro', true, period, base),
    {
      wrapper,
      initialProps: ['2026-11', '2026-10'],
    },
  );
  await waitFor(() => expect(result.current.pair).toEqual({ now: iqd(11), before: iqd(10) }));

  rerender(['2026-09', '2026-08']);
  expect(result.current.pair).toEqual({ now: null, before: null });
  await waitFor(() => expect(result.current.reads.map(({ status }) => status)).toEqual(['ready', 'error']));
  expect(result.current.pair).toEqual({ now: iqd(9), before: null });

  rerender(['2026-12', '2026-11']);
  await waitFor(() => expect(result.current.reads.map(({ status }) => status)).toEqual(['offline_empty', 'ready']));
  expect(result.current.pair).toEqual({ now: null, before: iqd(11) });
});
