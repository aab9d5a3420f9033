/*
 * Checks that hiding an alert shows at once in the client and is undone when the server refuses,
 * and that the sample board agrees with the company's figures. The first test renders the board's
 * hooks in a signed-in app; the second builds its own state and calls the server's functions
 * directly. The setup signs person 1090 in before either, and the teardown puts the shared cache
 * and signals back.
 */
import { act, cleanup, renderHook, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { DAY_MS } from '@/core/format/days';
import { bootDecided } from '@/core/nav/signals';
import { setGraceSessionKind } from '@/core/session/grace';
import { queryClient } from '@/core/storage/queryCache';
import { fetchBootstrap } from '@/core/sync/pull/fetchBootstrap';
import { useFoundersToday } from '@/features/founders/board/today';
import { useAlertActs } from '@/features/founders/board/useAlertActs';

import { areas } from '../areas';
import { sum } from '../company/by';
import { debtsOf, isOpen } from '../company/debts';
import { linesOf, total } from '../company/ledger';
import { createState } from '../createState';
import { idOf, personOf } from '../people';
import { signedInApp } from '../signedInApp';
import { alertsIn } from './alerts/alerts';
import { pulseOf } from './pulse';
import { addReminder, remindersOf, settleReminders } from './reminders';

let app: Awaited<ReturnType<typeof signedInApp>>;

beforeEach(async () => {
  vi.spyOn(console, 'error').mockReturnValue(); // this fetch prints every request that fails
  bootDecided.fire();
  setGraceSessionKind('card');
  app = await signedInApp(1090);
  await fetchBootstrap();
});
afterEach(async () => {
  cleanup();
  await act(() => app.stop());
  queryClient.clear();
  setGraceSessionKind('legacy');
  bootDecided.reset();
  vi.restoreAllMocks();
});

/**
 * Takes in all paths that end in "/act", so a second request for the same alert would be counted.
 */
const posts = () => app.controls.requests({}).filter(({ method, path }) => method === 'POST' && path.endsWith('/act'));

test('an alert leaves the board before the answer, once for two taps, and is back in its place after a refusal', async () => {
  // Both hooks live in one render, so what an act does to the cache shows in the board beside it.
  const { result } = renderHook(() => ({ board: useFoundersToday(), acts: useAlertActs() }));
  await waitFor(() => expect(result.current.board.data).toBeDefined());
  const before = result.current.board.data!;
  const [first] = before.alerts;
  // The delay holds the refusal back for 100 ms. Without it the alert could be back before the
  // test has seen it gone.
  app.controls.fail({ path: `/founders/alerts/${first!.id}/act`, method: 'POST', status: 409, delayMs: 100 });
  // Both taps fall into one act, with no render between them, so the second cannot be held off by
  // a state that only a new render would show.
  act(() => {
    result.current.acts.onAct(first!, '', 'hide');
    result.current.acts.onAct(first!, '', 'hide');
  });
  await waitFor(() => expect(result.current.board.data?.alerts).toHaveLength(before.alerts.length - 1));
  expect(result.current.board.data?.counts.hidden).toBe(before.counts.hidden + 1);
  await waitFor(() => expect(result.current.acts.error).not.toBeNull());
  // Compares the whole list with its order, so an alert put back at the end would fail here.
  expect(result.current.board.data?.alerts).toEqual(before.alerts);
  expect(posts()).toHaveLength(1);
});

test.each(['2026-03-06', '2026-03-07', '2026-03-31'])('on %s the board says what the company has', (day) => {
  let now = Date.parse(`${day}T10:00+03:00`);
  // Given a clock that reads now, so the test can move the state's time on by raising the
  // variable.
  const state = createState(areas, () => now, 1);
  const alerts = alertsIn(state, 'open', 'en');
  expect(new Set(alerts.map(({ kind }) => kind)).size).toBe(7);

  // The day comes from the pulse itself, and the ledger is then asked for just that day; the test
  // does not assume which day the board shows.
  const { sales_day: from, sales_yesterday: sales } = pulseOf(state) as {
    sales_day: string;
    sales_yesterday: Record<string, { iqd: number } | null>;
  };
  const sold = total(linesOf(state, { source: 'erp', from, to: from })).net;
  expect(sum(Object.values(sales), (store) => store?.iqd ?? 0)).toBe(sold);
  const owed = debtsOf(state).filter((debt) => isOpen(debt) && debt.daysPastDue >= 90);
  const debts = alerts.filter(({ kind }) => kind === 'debt_overdue');
  expect(sum(debts, (alert) => Number(alert['impact_iqd']))).toBe(sum(owed, ({ remaining }) => remaining));

  const id = String(debts[0]?.['id']);
  const remind_at = new Date(now + DAY_MS).toISOString();
  addReminder(state, personOf(state, 1090), { alert_id: id, remind_at, recipients: 'both', hide_alert: true });
  expect(alertsIn(state, 'hidden', 'en').map((alert) => alert['id'])).toContain(id);
  // The reminder is set one day ahead, so two days are well past it. The alert must then be open
  // again, marked as returned, and the reminder gone from the list.
  now += 2 * DAY_MS;
  settleReminders(state);
  expect(alertsIn(state, 'open', 'en').find((alert) => alert['id'] === id)).toMatchObject({ returned: true });
  expect(remindersOf(state).map((reminder) => reminder['alert_id'])).not.toContain(id);
  // Person 1090 set the reminder for both, so the other founder must have been told too.
  const inbox = state.collections.list('inbox', idOf(1091));
  expect(JSON.stringify(inbox)).toContain(`founders_alert:${id}`);
});
