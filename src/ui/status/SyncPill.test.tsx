import { act, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, test } from 'vitest';

import { useSyncStore } from '@/core/sync/syncStore';

import { OfflineClaim } from './OfflineClaim';
import { SyncPill } from './SyncPill';

afterEach(() => act(() => useSyncStore.setState(useSyncStore.getInitialState(), true)));

test('the pill comes with the loss of the network, and goes while a screen says it itself', () => {
  const app = (ownLine: boolean) => (
    <SafeAreaInsetsContext value={{ top: 24, bottom: 0, left: 0, right: 0 }}>
      <SyncPill onSyncQueue={false} />
      {ownLine && <OfflineClaim />}
    </SafeAreaInsetsContext>
  );
  const pill = () => screen.queryByText('sync.offline') !== null;
  const { rerender } = render(app(false));
  expect(pill()).toBe(false);
  act(() => useSyncStore.setState({ isOnline: false }));
  expect(pill()).toBe(true);
  rerender(app(true));
  expect(pill()).toBe(false);
  rerender(app(false));
  expect(pill()).toBe(true);
});
