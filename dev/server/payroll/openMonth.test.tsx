import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';

import { realReadPorts } from '@/core/feature/readPorts';
import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { OWNER_PAYROLL_PATH } from '@/features/payroll/links';
import { MonthPage } from '@/features/payroll/owner/screens/MonthPage';

import { signedInApp } from '../signedInApp';

vi.mock('@/core/feature/ask', async (load) => ({ ...(await load<object>()), ask: async () => 'approve' }));

const PATIENT = { timeout: 8000 };

test('after a lost answer the page stays at the month that was approved', async () => {
  lendTexts();
  bootDecided.fire();
  setGraceSessionKind('card');
  const { controls, stop } = await signedInApp(1000);
  await fetchBootstrap();
  const DAY = 86_400_000;
  controls.setClock({ offsetMs: -20 * DAY });
  await realReadPorts.request('GET', OWNER_PAYROLL_PATH); // December is open
  controls.setClock({ offsetMs: -11 * DAY }); // and still waits on 2 January
  const seen: string[] = [];
  const onPage = ({ month, status }: { month: string; status: string }) => void seen.push(`${month} ${status}`);
  const { unmount } = render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <MonthPage ctx={viewContext(Date.now(), 'en')} month={null} onPage={onPage} />
    </SafeAreaInsetsContext>,
  );
  const button = await screen.findByRole('button', { name: 'Approve the month' }, PATIENT);
  controls.fail({ path: `${OWNER_PAYROLL_PATH}/approve`, method: 'POST', applied: true, status: 504 });
  await act(async () => void fireEvent.click(button));
  await waitFor(() => expect(seen).toEqual(['2026-12 waiting', '2026-12 approved']), PATIENT);
  unmount();
  await stop();
}, 20_000);
