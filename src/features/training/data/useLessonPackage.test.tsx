import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';

import { currentGate } from '@/core/feature/gate';
import { useLockStore } from '@/core/lock/lockStore';
import { bootDecided } from '@/core/nav/signals';
import { openVaultKv } from '@/core/storage/storage';

import { trainingSource } from './source';
import { useLessonPackage } from './useLessonPackage';

afterEach(() => {
  vi.restoreAllMocks();
  act(() => useLockStore.setState(useLockStore.getInitialState(), true));
  bootDecided.reset();
});

test('a lesson that lies on the phone stays open behind the lock', () => {
  const body = { lesson_id: 'l', content_sha256: 'x', items: [] };
  const stored = { body, receivedAt: '2026-03-05T09:00:00Z', isFresh: true };
  vi.spyOn(trainingSource, 'peek').mockImplementation(() => (currentGate() === 'open' ? stored : null));
  openVaultKv('1003');
  bootDecided.fire();
  const { result } = renderHook(() => useLessonPackage('l'));
  expect(result.current.state.kind).toBe('ready');
  act(() => useLockStore.setState({ appLocked: true }));
  expect(result.current.state.kind).toBe('ready');
});
