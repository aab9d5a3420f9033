import { act, render } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';

import { useJoinPage, useSaysAge } from '@/core/feature/pageReads';
import { lendTexts } from '@/core/lang/testing/lendTexts';
import { useSyncStore } from '@/core/sync/syncStore';

import { pageLayout } from './pageLayout';

beforeAll(() => lendTexts());
beforeEach(() => void vi.useFakeTimers({ now: Date.parse('2027-01-01T09:00:00Z') }));
afterEach(() => {
  vi.useRealTimers();
  act(() => useSyncStore.setState({ isOnline: true }));
});

const nothing = () => undefined;

interface Data {
  at: string;
  hasFailed?: boolean;
  said?: string;
}
function Read({ at, hasFailed = false, said }: Data) {
  useJoinPage({
    at,
    hasFailed,
    isDue: false,
    isBusy: false,
    isRefreshing: false,
    mayAsk: false,
    recover: async () => undefined,
    refresh: nothing,
  });
  useSaysAge(said ?? null);
  return null;
}

test.each<[string, boolean, Data[], string | null]>([
  ['of today', true, [{ at: '2027-01-01T05:00:00Z' }], null],
  [
    'of which one card is old',
    true,
    [{ at: '2027-01-01T08:59:00Z' }, { at: '2026-12-27T07:08:00Z' }],
    'آخر تحديث 27 ديسمبر، 10:08',
  ],
  ['that prints its age itself', true, [{ at: '2026-12-27T07:08:00Z', said: '2026-12-27T07:00:00Z' }], null],
  [
    'that prints the age of a newer part',
    true,
    [{ at: '2026-12-27T07:08:00Z', said: '2026-12-31T07:00:00Z' }],
    'آخر تحديث 27',
  ],
  ['that could not be refreshed', true, [{ at: '2027-01-01T05:00:00Z', hasFailed: true }], 'هاي من الساعة 08:00'],
  ['read a moment ago, without a network', false, [{ at: '2027-01-01T08:50:00Z' }], null],
  [
    'read this morning, without a network',
    false,
    [{ at: '2027-01-01T05:00:00Z' }],
    'بدون إنترنت · آخر تحديث اليوم 08:00',
  ],
])('a page %s', (_, isOnline, reads, says) => {
  useSyncStore.setState({ isOnline });
  const { container } = render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      {pageLayout({
        children: (
          <>
            {reads.map((read) => (
              <Read key={read.at} {...read} />
            ))}
          </>
        ),
      })}
    </SafeAreaInsetsContext>,
  );
  // on a good line nobody could read it before the new answer is there
  if (isOnline) expect(container.textContent).toBe('');
  act(() => void vi.advanceTimersByTime(1000));
  if (says) expect(container.textContent).toContain(says);
  else expect(container.textContent).toBe('');
});
