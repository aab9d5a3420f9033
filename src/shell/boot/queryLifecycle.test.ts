import { focusManager, onlineManager } from '@tanstack/react-query';
import { afterEach, expect, test, vi } from 'vitest';

import { createEmitter } from '@/core/async/emitter';
import { createAppState } from '@/platform/app-state/appState.node';

import { installLiveRoleRefresh } from './liveRoleRefresh';
import { createQueryLifecycle } from './queryLifecycle';

afterEach(() => {
  onlineManager.setEventListener(() => undefined);
  onlineManager.setOnline(true);
  focusManager.setEventListener(() => undefined);
  focusManager.setFocused(undefined);
});

test('the query cache follows the network and the app, and is stored when the app is left', () => {
  const appState = createAppState();
  const changes = createEmitter<[boolean, boolean]>();
  const flush = vi.fn();
  const maybeAutoEndDay = vi.fn(() => Promise.reject(new Error('no day')));
  const connectivity = { isOnline: () => false, subscribe: changes.on };
  const install = createQueryLifecycle({ appState, connectivity, flush, fieldDay: { maybeAutoEndDay } });
  install();
  install();
  expect(onlineManager.isOnline()).toBe(false);
  changes.emit(true, false);
  expect(onlineManager.isOnline()).toBe(true);
  appState.move('background');
  expect([focusManager.isFocused(), flush.mock.calls.length]).toEqual([false, 1]);
  appState.move('active');
  expect([focusManager.isFocused(), maybeAutoEndDay.mock.calls.length]).toEqual([true, 1]);
});

test('a changed role is applied as long as somebody wants it', () => {
  const updates = createEmitter<[string]>();
  const applied: string[] = [];
  const apply = (role: string) => {
    if (role === 'broken') throw new Error(role);
    applied.push(role);
  };
  const stop = installLiveRoleRefresh(updates.on, apply);
  expect(installLiveRoleRefresh(updates.on, apply)).toBe(stop);
  for (const role of ['broken', 'rep']) updates.emit(role);
  stop();
  updates.emit('owner');
  expect(applied).toEqual(['rep']);
});
