/*
 * Mounts the form's hook, takes it away once behind the lock and once in the open, and checks what
 * the next mount starts with.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';

import * as gate from '@/core/feature/gate';

import { defaultConfig } from './reportConfig';
import { useDraft } from './useDraft';

const first = () => defaultConfig('alpha', { nowMs: Date.parse('2026-02-10T09:00:00Z'), brandIds: [] });
const open = () => renderHook(() => useDraft('alpha', first));

test('the choices outlast the lock, and end when the form is left', () => {
  const state = vi.spyOn(gate, 'currentGate').mockReturnValue('app_lock');
  const form = open();
  act(() => form.result.current[1]({ ...first(), store: 'erbil' }));
  form.unmount();
  const again = open();
  expect(again.result.current[0].store).toBe('erbil');
  // Must come before the unmount, as the hook's cleanup asks for the gate at that moment.
  state.mockReturnValue('open');
  again.unmount();
  expect(open().result.current[0].store).toBe('both');
  state.mockRestore();
});
