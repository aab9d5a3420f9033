import { fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';

import { type HubOffer, item, setAreas } from '@/core/feature/area';
import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import { viewContext } from '@/core/format/viewContext';
import { parseServicesBootstrap } from '@/features/requests/requestsBootstrap';
import { createServicesSource } from '@/features/requests/requestsSource';
import { ServicesEnvContext } from '@/features/requests/servicesEnv';

import { hubPage } from './hubPage';
import { searchR1 } from './model/searchR1';
import { ServicesHub } from './ServicesHub';
import { lendHubTexts, PAYROLL, sampleBody } from './testing/sampleHub';
import { useServicesHub } from './useServicesHub';

beforeAll(lendHubTexts);
const NOW = Date.parse('2026-05-05T06:00:00Z');
const ctx = viewContext(NOW, 'en');
const data = parseServicesBootstrap(sampleBody({ role_code: 'country_manager' }));
const vmOf = (...areas: HubOffer[]) => hubPage(ctx, { data, areas, crm: false }).vm;
const headings = () => screen.queryAllByRole('heading').map(({ textContent }) => textContent);
const tap = (role: string, name: string | RegExp) => fireEvent.click(screen.getByRole(role, { name }));

test('a chosen chip narrows the groups, gives way to a search, is back after it, and counts as "all" once it is gone', () => {
  const sales = vmOf({
    rows: { collect: item(ctx, { key: 'debts', icon: 'wallet', tone: 'green', title: 'me.help', target: '/collect' }) },
  });
  const onOpen = vi.fn();
  const { rerender } = render(<ServicesHub vm={sales} onOpen={onOpen} />);
  tap('tab', 'Sales and collections');
  expect(headings()).toEqual(['Collections']);
  rerender(<ServicesHub vm={searchR1(sales, 'guide')} onOpen={onOpen} />);
  expect(headings()).toEqual(['Company']);
  rerender(<ServicesHub vm={sales} onOpen={onOpen} />);
  tap('button', 'Help');
  expect([headings(), onOpen.mock.calls]).toEqual([['Collections'], [['/collect']]]);
  rerender(<ServicesHub vm={vmOf()} onOpen={onOpen} />);
  expect(headings()).toHaveLength(4);
});

test('the card for payslips and documents asks which, and opens that alone', async () => {
  const onOpen = vi.fn();
  render(<ServicesHub vm={vmOf(PAYROLL)} onOpen={onOpen} />);
  for (const answer of ['Cancel', 'Documents']) {
    tap('button', /^Payslips and documents/);
    tap('button', answer);
    await waitFor(() => expect(screen.queryByRole('button', { name: answer })).toBeNull());
  }
  await waitFor(() => expect(onOpen.mock.calls).toEqual([['/documents']]));
});

test('the page is built once for the same facts', () => {
  const env = { source: createServicesSource(fakeReadPorts({ body: sampleBody() })), inert: true, now: () => NOW };
  const wrapper = ({ children }: PropsWithChildren) => <ServicesEnvContext value={env}>{children}</ServicesEnvContext>;
  setAreas([{ texts: [], useHub: () => PAYROLL }]);
  onTestFinished(() => setAreas([]));
  const { result, rerender } = renderHook(() => useServicesHub(), { wrapper });
  const first = result.current?.vm;
  expect(first).toMatchObject({ idCard: { target: '/card' }, banner: [{ target: '/payroll/7' }] });
  rerender();
  expect(result.current?.vm).toBe(first);
});
