import { act, cleanup, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, test, vi } from 'vitest';

import { realReadPorts } from '@/core/feature/readPorts';
import { viewContext } from '@/core/format/viewContext';
import { INITIAL_LOCK, useLockStore } from '@/core/lock/lockStore';
import { setSensitiveGate } from '@/core/lock/sensitiveGate';
import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { setOfflineOwner } from '@/core/storage/offlineOwner';
import { queryClient } from '@/core/storage/queryCache';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { Enclave } from '@/features/payroll/enclave/Enclave';
import { DocumentRoute } from '@/features/payroll/hr-documents/screens/DocumentScreen';
import { OWNER_PAYROLL_PATH } from '@/features/payroll/links';
import { requestPage } from '@/features/payroll/owner/data/payrollRoad';
import { PAYROLL_HOME_KEY } from '@/features/payroll/owner/data/usePayrollHome';
import { PayrollHomeSection } from '@/features/payroll/PayrollHomeSection';

import { idOf } from '../people';
import { signedInApp } from '../signedInApp';

vi.mock('expo-router', async (load) => {
  const params = () => ({ id: 'd-new' });
  const router = { ...(await load<object>()), Redirect: () => 'sent home', useLocalSearchParams: params };
  return { ...router, default: router };
});
vi.mock('@/features/payroll/enclave/parts/UnlockPanel', () => ({ UnlockPanel: () => 'locked' }));

const COPY = `owner:${OWNER_PAYROLL_PATH}`;
let app: Awaited<ReturnType<typeof signedInApp>>;

async function signIn(who: number): Promise<void> {
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp(who);
  await fetchBootstrap(); // a phone that was never online is locked
}

afterEach(async () => {
  cleanup();
  queryClient.clear();
  await app.stop();
  setSensitiveGate(null);
  useLockStore.setState(INITIAL_LOCK);
  setGraceSessionKind('legacy');
  bootDecided.reset();
});

test.for([
  [1003, 'locked', 'pay', 'locked'],
  [1000, 'sent home', 'sent home', 'sent home'],
] as const)('%i before, during and after an unlock', async ([who, ...expected]) => {
  await signIn(who);
  render(
    <Enclave entry="payslips" name="payroll">
      pay
    </Enclave>,
  );
  const seen = [false, true, false].map((sensitiveUnlocked) => {
    act(() => useLockStore.setState({ sensitiveUnlocked }));
    return document.body.textContent;
  });
  expect(seen).toEqual(expected);
});

test('a document that HR has just added is asked for before it is called missing', async () => {
  await signIn(1003);
  setSensitiveGate(() => true);
  act(() => useLockStore.setState({ sensitiveUnlocked: true }));
  const title = { ar: 'شهادة', en: 'First aid' };
  app.controls.putItem({ collection: 'documents', employee: 1003, id: 'd-new', data: { title, mime: 'text/plain' } });
  render(<DocumentRoute />, {
    wrapper: ({ children }) => (
      <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>{children}</SafeAreaInsetsContext>
    ),
  });
  expect(screen.queryByText(/مو من ضمن مستنداتك/)).toBeNull();
  await screen.findByText(/شهادة/);
});

test("without the right Today has no card of the month's payroll, whatever the phone holds", async () => {
  await signIn(1003);
  const groups = [{ id: 'g', net: 1, rows: [] }];
  const page = { month: '2026-03', fingerprint: 'x', summary: { net: 1 }, approval: { status: 'waiting' }, groups };
  realReadPorts.writeCached(idOf(1003), COPY, page);
  const { container } = render(<PayrollHomeSection enabled ctx={viewContext(0, 'en')} onOpen={vi.fn()} />);
  expect(container.innerHTML).toBe('');
});

test('a page that arrives after the owner has left the phone is not kept for the next employee', async () => {
  await signIn(1000);
  const body = await realReadPorts.request('GET', OWNER_PAYROLL_PATH);
  queryClient.setQueryData([...PAYROLL_HOME_KEY, OWNER_PAYROLL_PATH], body);
  const late = requestPage('GET', OWNER_PAYROLL_PATH);
  setOfflineOwner(idOf(1003));
  await late;
  expect(realReadPorts.readCached(idOf(1003), COPY)).toBeNull();
});
