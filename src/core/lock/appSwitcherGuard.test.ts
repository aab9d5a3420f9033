import { expect, test, vi } from 'vitest';

import { createAppSwitcherGuard } from './appSwitcherGuard';
import { createScreenCaptureLoader } from './screenCapture';

test('the protection is on while anybody holds it, and a failure does not end the order', async () => {
  const calls: string[] = [];
  const call = (name: string) => async () => {
    calls.push(name);
    if (calls.length === 1) throw new Error('not on this phone');
  };
  const guard = createAppSwitcherGuard({ enable: call('on'), disable: call('off') });
  await guard.release('nobody');
  for (const holder of ['session', 'session', 'screen:payslip']) void guard.acquire(holder);
  void guard.release('session');
  expect(guard.holders()).toEqual(['screen:payslip']);
  await guard.settled();
  expect(calls).toEqual(['on']);
  void guard.release('screen:payslip');
  await guard.acquire('session');
  expect(calls).toEqual(['on', 'off', 'on']);
});

test('what cannot be loaded is asked for once', async () => {
  const load = vi.fn(() => Promise.reject(new Error('no module')));
  const { loadScreenCapture, resetScreenCaptureLoader } = createScreenCaptureLoader(load);
  expect([await loadScreenCapture(), await loadScreenCapture()]).toEqual([null, null]);
  expect(load).toHaveBeenCalledTimes(1);
  resetScreenCaptureLoader();
  await loadScreenCapture();
  expect(load).toHaveBeenCalledTimes(2);
});
