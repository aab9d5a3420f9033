/*
 * Checks the session store alone, then through its hook with a preview beside the app. The first
 * part is about when listeners are called, the second about two stores not sharing changes.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';

import { SalesEnvContext } from './salesEnv';
import { useVendaroSession } from './useVendaroSession';
import { createSessionStore, DEFAULT_SESSION } from './vendaroSession';

test('every change is told, also one that changes nothing', () => {
  const store = createSessionStore();
  // It reads the store during the call, which proves that the new state is in place before
  // listeners hear of it.
  const told = vi.fn(() => store.get().mode);
  const stop = store.subscribe(told);
  store.set({ mode: 'units' });
  store.set({});
  store.reset();
  stop();
  store.set({ province: 'baghdad' });
  expect(told.mock.results.map(({ value }) => value as string)).toEqual(['units', 'units', 'value']);
});

test("a preview's filters stay in it", () => {
  // Made once outside the wrapper, since a preview's store is found by the identity of this
  // object.
  const env = { board: { session: { province: 'basra' } } };
  const wrapper = ({ children }: PropsWithChildren) => <SalesEnvContext value={env}>{children}</SalesEnvContext>;
  const board = renderHook(useVendaroSession, { wrapper }).result;
  const app = renderHook(useVendaroSession).result;
  expect(board.current[0]).toEqual({ ...DEFAULT_SESSION, province: 'basra' });
  act(() => board.current[1].set({ mode: 'units' }));
  expect([board.current[0].mode, app.current[0].mode]).toEqual(['units', 'value']);
});
