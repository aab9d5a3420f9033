/*
 * Mounts the real hooks to check how long filters live and who may see money. The filters sit in
 * stores outside the components, so they must survive an unmount and yet start afresh when the
 * signed-in user changes.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, onTestFinished, test } from 'vitest';

import { useAuthStore } from '@/core/session/sessionStore';

import { useFigures } from '../kit/useFigures';
import { useBi } from '../useBi';
import { useVendaroSession } from './useVendaroSession';

const useFilters = () => ({ bi: useBi(), session: useVendaroSession() });

test('filters outlast a screen, and the next employee starts without them', () => {
  const { user } = useAuthStore.getState();
  // Registered before anything can fail, so that the replaced user does not leak into the next
  // test.
  onTestFinished(() => void useAuthStore.setState({ user }));
  const first = renderHook(useFilters);
  act(() => {
    first.result.current.bi[1]({ type: 'narrow', dim: 'sku', key: 'CARD-5' });
    first.result.current.session[1].set({ brand_id: 'b' });
  });
  first.unmount();

  const { result } = renderHook(useFilters);
  // A function, because result.current has to be read anew after each change.
  const chosen = () => [result.current.bi[0].filters.skus, result.current.session[0].brand_id];
  expect(chosen()).toEqual([['CARD-5'], 'b']);
  // The hook stays mounted here, so the change of user alone must bring the empty filters.
  act(() => void useAuthStore.setState({ user: { id: 'next' } as typeof user }));
  expect(chosen()).toEqual([[], null]);
});

test('only somebody who may see dinars has them, and the choice', () => {
  const figuresOf = (money: boolean) =>
    renderHook(() => useFigures({ variant: 'none', money, employeeId: null })).result.current;
  expect(figuresOf(false)).toEqual({ money: false, toggle: null });
  expect(figuresOf(true)).toMatchObject({ money: true, toggle: { mode: 'value' } });
});
