import { afterEach, expect, test } from 'vitest';

import { claimOfflineIndicator, claimWhileFocused, type FocusSource, syncPillKind } from './offlineClaim';
import {
  type TodayBanner,
  bannerVM,
  firstSyncLines,
  type Freshness,
  freshnessVM,
  loadingChecklist,
} from './statusLines';
import { useSyncStore } from './syncStore';

afterEach(() => useSyncStore.setState(useSyncStore.getInitialState(), true));

/** A text as its key and its values. */
const t = (key: string, values: object = {}) => [key.replace(/^\w+\./, ''), ...Object.values(values)].join(' ');

test.each<[TodayBanner, object]>([
  [
    { kind: 'offline', queued: 3 },
    { variant: 'offline', text: 'offline_actions_will_send 3', role: 'status' },
  ],
  [
    { kind: 'attention', count: 2 },
    { variant: 'attention', text: 'actions_need_attention 2', role: 'alert' },
  ],
  [
    { kind: 'sending', i: 1, n: 4 },
    { variant: 'sync', text: 'sending_n1_of_n2 1 4', progress: 0.25 },
  ],
  [{ kind: 'sending', i: 0, n: 0 }, { progress: null }],
  [{ kind: 'storage_low' }, { variant: 'attention', role: 'status', link: 'free_up_space' }],
])('the banner of %o', (status, banner) => {
  expect(bannerVM({ t }, status)).toMatchObject(banner);
});

test.each<[string, Freshness['kind'], string]>([
  ['2026-04-05T21:10:00Z', 'quiet', 'updated_today_at_n1 00:10'],
  ['2026-04-05T20:50:00Z', 'quiet', 'updated_yesterday_at_time 23:50'],
  ['2026-04-05T20:50:00Z', 'warn', 'couldnt_refresh_showing_date 5 month_4'],
  ['2026-04-04T20:50:00Z', 'quiet', 'updated_date_at_time 4 month_4 23:50'],
  ['2026-04-09T06:00:00Z', 'warn', 'couldnt_refresh_showing_n1 09:00'], // the phone's clock is behind
])('data of %s, just after midnight of 6 April in Baghdad (%s)', (at, kind, text) => {
  const context = { t, now: Date.parse('2026-04-05T21:20:00Z') };
  expect(freshnessVM(context, { at, kind })).toEqual({ kind, text, retry: kind === 'warn' ? 'retry' : null });
  expect([freshnessVM(context, null), freshnessVM(context, { at: 'x', kind })]).toEqual([null, null]);
});

test('the checklist of the first sync', () => {
  const states = (library: 'idle' | 'downloading') =>
    loadingChecklist({ t }, firstSyncLines(library)).rows.map(({ key, state }) => `${key} ${state}`);
  expect(states('idle')).toEqual(['essentials working', 'history waiting', 'documents waiting']);
  expect(states('downloading')[2]).toBe('documents working');
});

test('the offline pill stays away while a screen in view tells it itself', () => {
  const pill = (onSyncQueue = false) => {
    const { isOnline, offlineClaims } = useSyncStore.getState();
    return syncPillKind({ onSyncQueue, isOnline, offlineClaimed: offlineClaims > 0 });
  };
  expect(pill()).toBeNull();
  useSyncStore.setState({ isOnline: false });
  expect([pill(), pill(true)]).toEqual(['offline', null]);

  const listeners = new Map<string, () => void>();
  const navigation: FocusSource = {
    isFocused: () => true,
    addListener: (event, listener) => {
      listeners.set(event, listener);
      return () => listeners.delete(event);
    },
  };
  const leave = claimWhileFocused(navigation, claimOfflineIndicator);
  const modal = claimWhileFocused(null, claimOfflineIndicator);
  listeners.get('focus')?.();
  expect(useSyncStore.getState().offlineClaims).toBe(2);
  listeners.get('blur')?.();
  expect(pill()).toBeNull();
  modal();
  modal();
  expect([useSyncStore.getState().offlineClaims, pill()]).toEqual([0, 'offline']);
  listeners.get('focus')?.();
  leave();
  leave();
  expect([useSyncStore.getState().offlineClaims, listeners.size]).toEqual([0, 0]);
});
