/*
 * Tests the shared parts of the collection pages by what they show as text. `page` renders
 * `CollectPage` around a query that each test bends a little, so loading, failure and data need no
 * network. The rest checks the helpers for money, ages and shares, the pills of payment reports
 * and the card of waiting items. `NOW` is fixed, so ages and dates come out the same on any day.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { router } from 'expo-router';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { agoUnit, minutesSince } from '@/core/format/when';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { BffError } from '@/core/net/BffError';
import { useSyncStore } from '@/core/sync/syncStore';

import { agingShares } from './AgingBar';
import { CollectPage, isNotForMe, type PageQuery } from './CollectPage';
import { iqd } from './collectText';
import { type PaymentReport, reportPill } from './paymentReport';
import { UpdatedLine } from './UpdatedLine';
import { WaitingCard } from './WaitingCard';

beforeAll(() => lendTexts());
// The spies on the shared `router` are put back here, or they would reach into the next test.
afterEach(() => void vi.restoreAllMocks());

const NOW = Date.parse('2026-04-14T12:00:00Z');
const ctx = viewContext(NOW, 'en');

const offline = new BffError({ status: 0, code: 'network', kind: 'network' });
const QUERY: PageQuery<string> = {
  isLoading: false,
  isError: false,
  error: null,
  data: undefined,
  isRefetching: false,
  refetch: vi.fn(),
};

/**
 * `scroll` is a plain div here, which leaves the dock and its scrolling out of these tests.
 */
const page = (query: Partial<PageQuery<string>>) => (
  <SafeAreaProvider initialMetrics={METRICS}>
    <CollectPage
      ctx={ctx}
      title="Debts"
      query={{ ...QUERY, ...query }}
      scroll={({ children }) => <div>{children}</div>}
    >
      {(data) => <Text>{data}</Text>}
    </CollectPage>
  </SafeAreaProvider>
);
/**
 * Declared below `page`, which is fine as `page` reads it when a test calls it, after the module
 * has run.
 */
const METRICS = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};

test('a failed read says why and tries again, unless there is something to show', () => {
  const refetch = vi.fn();
  act(() => useSyncStore.setState({ isOnline: false }));
  const { rerender } = render(page({ isError: true, error: offline, refetch }));
  expect(screen.getByText("You're offline, and this page is not on your phone")).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  expect(refetch).toHaveBeenCalledOnce();
  // The error stays the same and just the store changes, which shows that the offline text hangs
  // on the store too. It also leaves the store online, as restoring the mocks does not reset it.
  act(() => useSyncStore.setState({ isOnline: true }));
  rerender(page({ isError: true, error: offline }));
  expect(screen.getByText('Something went wrong. Try again in a moment')).toBeTruthy();
  // With data at hand the error gives way: the old data stays on screen and there is no button to
  // try again.
  rerender(page({ isError: true, error: offline, data: '12 accounts' }));
  expect([screen.queryByText('12 accounts'), screen.queryByRole('button', { name: 'Try again' })].map(Boolean)).toEqual(
    [true, false],
  );
});

test('a page of an area that belongs to others leads home without a word', () => {
  // The stub keeps the router from really navigating and records where it was sent.
  const replace = vi.spyOn(router, 'replace').mockReturnValue(undefined);
  const error = new BffError({ status: 403, code: 'forbidden', kind: 'http' });
  const { container } = render(page({ isError: true, error }));
  expect([container.textContent, replace.mock.calls.map(([path]) => path)]).toEqual(['', ['/']]);
});

test('back leads to the given place when the page was opened from outside', () => {
  // Without a page to go back to, the button has to replace the page. `page` names no other place,
  // and the path is then '/'.
  vi.spyOn(router, 'canGoBack').mockReturnValue(false);
  const replace = vi.spyOn(router, 'replace').mockReturnValue(undefined);
  render(page({}));
  fireEvent.click(screen.getByRole('button', { name: 'Back' }));
  expect(replace.mock.calls.map(([path]) => path)).toEqual(['/']);
});

// The status alone does not decide: the same 403 with the reason `view_only` gives false, and the
// user is not sent away.
test.each([
  ['forbidden', new BffError({ status: 403, code: 'forbidden', kind: 'http' }), true],
  [
    'only looking',
    new BffError({ status: 403, code: 'forbidden', kind: 'http', details: { reason: 'view_only' } }),
    false,
  ],
  ['a server error', new BffError({ status: 500, code: 'http_500', kind: 'http' }), false],
  ['offline', offline, false],
])('%s: the area belongs to others? %s', (_, error, expected) => expect(isNotForMe(error)).toBe(expected));

test('amounts, days and ages', () => {
  // The two escapes are Unicode isolates, which keep the number in its own order inside text that
  // runs the other way. When `has` gives false, the bare number is left.
  expect(iqd(ctx, 1_450_000)).toBe('IQD \u20681,450,000\u2069');
  expect(iqd({ ...ctx, has: () => false }, 1_450_000)).toBe('1,450,000');
  // 90 seconds count as 1 whole minute. A missing date and one that cannot be parsed both give
  // null, not NaN.
  expect([minutesSince('2026-04-14T11:58:30Z', NOW), minutesSince(null, NOW), minutesSince('?', NOW)]).toEqual([
    1,
    null,
    null,
  ]);
  // Units are rounded down: 1439 minutes are still 23 hours, and 3000 are 2 days, not 2.08.
  expect([59, 60, 1439, 3000].map(agoUnit)).toEqual([
    { unit: 'minutes', count: 59 },
    { unit: 'hours', count: 1 },
    { unit: 'hours', count: 23 },
    { unit: 'days', count: 2 },
  ]);
  // 30 of 40 is 0.75 and 10 of 40 is 0.25. A total of zero gives zeros, where a division would
  // give NaN.
  expect([agingShares({ aging: [30, 0, 10, 0] }), agingShares({ aging: [0, 0] })]).toEqual([
    [0.75, 0, 0.25, 0],
    [0, 0],
  ]);
});

test('the age of the data in words', () => {
  const line = (minutes: number) => {
    const { container, unmount } = render(
      <UpdatedLine ctx={ctx} asOf={new Date(NOW - minutes * 60_000).toISOString()} />,
    );
    // Read before the unmount, which empties the container.
    const text = container.textContent;
    unmount();
    return text;
  };
  expect([line(0), line(1), line(130)]).toEqual(['Updated just now', 'Updated 1 minute ago', 'Updated 2 hours ago']);
});

test('each report has its pill, and a withdrawn one has none', () => {
  const report: PaymentReport = { status: 'open', new_date: '2026-05-03', at: '2026-04-12T08:00:00Z', in_time: true };
  const pills = (['open', 'escalated', 'extended', 'cm_handles', 'stop_supply', 'withdrawn'] as const).map((status) => {
    // The same report is used with another status each time, so a date that differs comes from the
    // choice of field: `extended` shows `new_date`, `open` and `escalated` show `at`. A null pill
    // passes through as null.
    const pill = reportPill({ ...report, status });
    return pill && `${pill.tone} ${pill.date}`.trim();
  });
  expect(pills).toEqual(['amber 12/04/2026', 'amber 12/04/2026', 'green 03/05/2026', 'quiet', 'red', null]);
});

// Items that wait for the user win over the user's own. With none waiting, the own ones still
// pending are counted, 2 of 3 here as the approved one drops out, and with neither the card shows
// no text.
test.each([
  [3, ['pending_cm'], 'Returns waiting for you: \u20683\u2069'],
  [0, ['pending_cm', 'pending_owner', 'approved'], 'Your returns awaiting approval: \u20682\u2069'],
  [0, ['approved'], ''],
])('%s waiting and %j of the own', (waiting, mine, text) => {
  // The waiting entries are all undefined, so the card can go by nothing but how many there are.
  const data = { waiting: Array.from({ length: waiting }), mine: mine.map((status) => ({ status })) };
  const { container } = render(<WaitingCard ctx={ctx} kind="returns" data={data} onOpen={() => undefined} />);
  expect(container.textContent).toBe(text);
});
