import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { INITIAL_LOCK, useLockStore } from '@/core/lock/lockStore';
import { bootDecided } from '@/core/nav/signals';
import { setEntitlements } from '@/core/session/entitlements';
import { setGraceSessionKind } from '@/core/session/grace';
import { INITIAL_VAULT_STATUS, useVaultStatus } from '@/core/session/vaultStatus';
import { queryClient } from '@/core/storage/queryCache';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { useFixTools } from '@/features/field/client-file/data/ownerTools';
import type { CrmClient } from '@/features/field/clientbook/crmClient';
import { refreshFieldPack } from '@/features/field/clientbook/fieldPack';
import { useNearbyClients } from '@/features/field/clientbook/nearbyClients';
import { useClientSkus, useEasyOrders, useSkuHistory } from '@/features/field/clientbook/reorderReads';
import { hintClient, knownClient, useClient } from '@/features/field/clientbook/useClient';
import { useVendaroSearch, useVisitsOrders } from '@/features/field/clientbook/vendaro';
import { useDashboardMetrics } from '@/features/field/home/data/dashboardMetrics';

import { clientIdOf } from '../../company/clientId';
import { signedInApp } from '../../signedInApp';

const DIJLA = clientIdOf(22);
const PATIENT = { timeout: 4000 };
let app: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockReturnValue(); // this fetch prints every request that fails
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp(1003);
  await fetchBootstrap(); // a phone that was never online is locked
  setEntitlements(['crm']);
});
afterEach(async () => {
  cleanup();
  queryClient.clear();
  await app.stop();
  useLockStore.setState(INITIAL_LOCK);
  useVaultStatus.setState(INITIAL_VAULT_STATUS);
  setGraceSessionKind('legacy');
  bootDecided.reset();
  vi.restoreAllMocks();
});

test('the list and a tapped client have data in their first frame', async () => {
  await refreshFieldPack();
  hintClient({ id: clientIdOf(29), name: 'From the row' });
  const { result } = renderHook(() => ({ list: useNearbyClients({ limit: 20 }), client: useClient(clientIdOf(29)) }));
  expect([result.current.list.data?.length, result.current.client.data?.name]).toEqual([20, 'From the row']);
  await waitFor(() => expect(result.current.client.data?.name).toBe('Dr. Layla Al-Asadi'), PATIENT);
  await waitFor(() => expect(result.current.list.isPlaceholderData).toBe(false), PATIENT);
});

test('without a signal a client keeps the last answered file, and on a busy server all that the phone knows', async () => {
  await refreshFieldPack();
  const { result } = renderHook(() => useClient(DIJLA));
  await waitFor(() => expect(result.current.data?.file).toBeTruthy(), PATIENT);
  const { file, recent_visits } = result.current.data as CrmClient;
  app.controls.fail({ path: `/field/my-clients/${DIJLA}`, drop: 'before', times: 0 });
  for (const time of ['first', 'second']) {
    const { data } = await act(() => result.current.refetch());
    expect([time, data]).toMatchObject([time, { offline: true, file: null, answered: { file, recent_visits } }]);
  }
  hintClient({ id: clientIdOf(29), name: 'From the row' });
  expect(knownClient(clientIdOf(29), { offline: true })).toMatchObject({ name: 'From the row', offline: true });
});

test.each([
  ['/field/easy-orders', () => useEasyOrders()],
  [`/field/clients/${DIJLA}/skus`, () => useClientSkus(DIJLA)],
] as const)('%s opens from its copy, until it is refused', async (path, useRead) => {
  function reopen() {
    cleanup();
    queryClient.clear();
    return renderHook(() => useRead()).result;
  }
  const first = reopen();
  await waitFor(() => expect(first.current.data).toBeDefined(), PATIENT);
  const second = reopen();
  expect(second.current.data).toBeDefined();

  app.controls.fail({ path, status: 403, times: 0 });
  await act(() => second.current.refetch());
  await waitFor(() => expect([second.current.data, second.current.failure?.kind]).toEqual([undefined, 'forbidden']));
  expect([app.controls.requests({ path }).length, reopen().current.data]).toEqual([2, undefined]);
});

test("a pharmacy's orders, its account and the month's figures are there", async () => {
  const [from, to] = [new Date(Date.now() - 30 * 86_400_000), new Date()];
  const { result } = renderHook(() => ({
    history: useSkuHistory(DIJLA, 'CARD-10').data,
    orders: useVisitsOrders(DIJLA).data?.['periods'],
    accounts: useVendaroSearch(DIJLA, 'دجلة', true).data?.['items'],
    isBusy: Number(useDashboardMetrics({ from, to }).data?.['visits']) > 100,
  }));
  const expected = {
    history: { province: 'بغداد', stock_known: true },
    orders: { length: 12 },
    accounts: [{ pharmacy_key: DIJLA, linked_to: { this: true } }],
    isBusy: true,
  };
  await waitFor(() => expect(result.current).toMatchObject(expected), PATIENT);
});

test('a representative has no repair tools', async () => {
  const { result } = renderHook(() => useFixTools());
  const answers = () => queryClient.getQueriesData({ queryKey: ['field-fix-tools'] }).map(([, allowed]) => allowed);
  await waitFor(() => expect(answers()).toEqual([false]), PATIENT);
  expect(result.current).toBe(false);
});
