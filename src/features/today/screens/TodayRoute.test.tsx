import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { ScrollView } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';

import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import { todayKv } from '@/core/feature/todayKv';
import { stripIsolates } from '@/core/format/bidi';
import { i18n } from '@/core/lang/i18n';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { launchDone, todayFirstFrame } from '@/core/nav/signals';
import { useSyncStore } from '@/core/sync/syncStore';

import { createTodaySource } from '../data/source';
import { type TodayEnv, TodayEnvContext } from '../data/todayEnv';
import { bootstrapOf, NOW, outboxRow } from '../testing/fakeDay';
import { TodayRoute } from './TodayRoute';

beforeAll(() => lendTexts());
beforeAll(async () => {
  await i18n.changeLanguage('en');
  return async () => void (await i18n.changeLanguage('ar'));
});
afterEach(() => {
  vi.useRealTimers();
  launchDone.reset();
  todayFirstFrame.reset();
});

const NEWS = [{ id: 'n', kind: 'announcement', title: { ar: 'دوام', en: 'Hours' } }];

function show(
  today: object | null,
  { env = {}, ...given }: { env?: TodayEnv } & Parameters<typeof fakeReadPorts>[0] = {},
) {
  const read = fakeReadPorts({ body: today && bootstrapOf(today), ...given });
  const ports = {
    ...read,
    approvalsPulledAt: () => null,
    runTier0: async () => ({ status: 'ok' as const, body: {}, bytes: 0 }),
    recheck: async () => true,
    launchDone,
    reportPerformanceIssue: () => undefined,
  };
  const source = createTodaySource(ports);
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <TodayEnvContext value={{ source, now: () => NOW, ...env }}>
        <TodayRoute scroll={ScrollView} />
      </TodayEnvContext>
    </SafeAreaInsetsContext>,
  );
  return read;
}
const headings = () => screen.queryAllByRole('heading').map(({ textContent }) => stripIsolates(textContent ?? ''));
const has = (text: string | RegExp) => screen.queryByText(text) !== null;

test('the day has its sections in order, and one that is empty says so above the news', () => {
  show({
    needs_you: [{ kind: 'document', entity_ref: 'document:1', title: { ar: 'عقد', en: 'Contract' } }],
    payslip_ready: { payslip_id: 'p', period: '2026-02' },
    news: NEWS,
  });
  expect(headings()).toEqual(['Good morning, Sara', 'Before your day begins', 'Payroll', 'Company news']);
  expect(has('Contract')).toBe(true);
});

test("a representative's month stands once, and one without a sales account is told so", () => {
  const month = { pieces_sold: 40, pieces_target: 50, expected_pct: 60 };
  const visits = { pct: 28, done: 56, target: 200 };
  const kpi = { month: '2026-03', score: 31, sales: { pct: 80, basis: 'pieces' }, visits };
  const today = (linked: boolean) => ({ performance: { kind: 'rep_sales', data: { linked, ...month } }, kpi });
  show(today(true));
  expect([has('80%'), has('40 of 50 pcs'), has('56 of 200 visits'), has(/^Sales/)]).toEqual([true, true, true, false]);
  cleanup();
  show(today(false));
  expect([has('No sales account is linked yet'), has('40 of 50 pcs')]).toEqual([true, false]);
});

test('an empty day is calm, unless something of it came back', () => {
  show({ news: NEWS });
  expect([has('Nothing needs you'), has('Hours')]).toEqual([true, true]);
  cleanup();
  show({ news: NEWS }, { listOutbox: () => [outboxRow({ entity: 'reimbursement.create', status: 'failed' })] });
  expect([has('Nothing needs you'), has("Your claim wasn't sent"), has('Hours')]).toEqual([false, true, true]);
  cleanup();
  const yesterdays = { performance: { kind: 'hr_queue', data: { company: { headcount: 64, on_leave_today: 2 } } } };
  show({}, { body: bootstrapOf(yesterdays, { is_hr: true }) });
  expect(has('Nothing needs you')).toBe(true);
});

test('an empty day has the leave balance, which tells how it came about', () => {
  const breakdown = { opening: 21, taken: 5 };
  show({
    leave_balance: [
      { type: 'annual', remaining_days: 16, total_days: 21, breakdown },
      { type: 'sick', used_days: 0 },
    ],
  });
  expect(screen.getByLabelText('Sick 0 days used this year').getAttribute('role')).toBeNull();
  expect(has('Opening balance')).toBe(false);
  fireEvent.click(screen.getByRole('button', { name: /16 days/, expanded: false }));
  expect([has('Opening balance'), has('−5')]).toEqual([true, true]);
});

test('what the owner has signed leaves his card before the server knows', () => {
  const owner_waiting = ['leave:1', 'leave:2'].map((ref) => ({ entity_ref: ref, type: 'leave', title: ref }));
  const signed = outboxRow({ entity: 'approval.decide', body: { entity_ref: 'leave:1' } });
  show({}, { body: bootstrapOf({ owner_waiting }, { is_owner: true }), listOutbox: () => [signed] });
  expect([has(/leave:1/), has(/leave:2/)]).toEqual([false, true]);
});

test('a preview asks for nothing, keeps nothing and leads nowhere', async () => {
  const fetchBootstrap = vi.fn();
  const kept = vi.spyOn(todayKv, 'set');
  const request = vi.fn();
  launchDone.fire();
  show(null, { readStoredBootstrap: () => null, fetchBootstrap, request, env: { inert: true, fetch: 'error' } });
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Try again' })));
  expect([fetchBootstrap, request, kept].map((spy) => spy.mock.calls.length)).toEqual([0, 0, 0]);
  kept.mockRestore();
});

test('a phone without a day asks for one by itself, also again, and offers another try when that fails', async () => {
  let body: object | null = null;
  const received_at = '2026-03-10T05:00:00Z';
  const stored = () => body && { body, received_at, etag: null, server_time: null, grace_len_ms: null };
  const fetchBootstrap = vi.fn().mockRejectedValue(new Error('500'));
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const read = show(null, { readStoredBootstrap: stored, fetchBootstrap });
  expect([has('This could not be loaded'), headings()]).toEqual([false, ['Hello']]);
  await act(async () => launchDone.fire());
  await waitFor(() => expect(has('This could not be loaded')).toBe(true));
  expect(fetchBootstrap).toHaveBeenCalledOnce();
  await act(() => vi.advanceTimersByTimeAsync(5000));
  expect(fetchBootstrap).toHaveBeenCalledTimes(2);
  act(() => useSyncStore.setState({ isOnline: false }));
  await act(async () => useSyncStore.setState({ isOnline: true }));
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(fetchBootstrap).toHaveBeenCalledTimes(3);
  body = bootstrapOf({ news: NEWS });
  await act(async () => read.storeBootstrap(body, received_at));
  expect([has('Hours'), screen.queryByRole('button', { name: /today.retry|Try again/ })]).toEqual([true, null]);
});
