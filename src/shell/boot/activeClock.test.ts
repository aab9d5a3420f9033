import { expect, test, vi } from 'vitest';

import { createAppState } from '@/platform/app-state/appState.node';
import { createFakeClock } from '@/platform/clock/fakeClock';

import { createSplashFailsafe, rootMayRender } from './splashFailsafe';
import { type Barrier, createBarrierWatch, protectedMayMount } from './watchBarrier';

function phone() {
  const clock = createFakeClock(0);
  const app = createAppState();
  return { clock, app, ports: { appState: app.current, every: clock.every } };
}

test('a start that nobody watches is not cut short', async () => {
  const { clock, app, ports } = phone();
  const hide = vi.fn(() => {
    throw new Error('no splash');
  });
  const report = vi.fn();
  const failsafe = createSplashFailsafe({ ...ports, hide, report });
  const draw = vi.fn();
  failsafe.subscribe(draw);
  failsafe.setFacts({ rtlReady: true, fontsLoaded: false, fontError: false });
  failsafe.start();
  await clock.advance(2000);
  app.move('background');
  await clock.advance(10_000);
  app.move('active');
  await clock.advance(3750);
  expect(failsafe.forced()).toBe(false);
  await clock.advance(10_000);
  expect([failsafe.forced(), hide.mock.calls.length, draw.mock.calls.length]).toEqual([true, 1, 1]);
  expect(report.mock.calls).toEqual([[{ rtl: true, fonts: false, fontError: false, activeMs: 6000 }]]);
});

test('a root that got ready in time is never forced', async () => {
  const { clock, ports } = phone();
  const failsafe = createSplashFailsafe({ ...ports, hide: vi.fn(), report: vi.fn() });
  failsafe.start();
  await clock.advance(5999);
  failsafe.markReady();
  await clock.advance(10_000);
  expect(failsafe.forced()).toBe(false);
});

test.each([
  [{ rtlReady: true, fontsLoaded: false, fontError: true, forced: false }, true],
  [{ rtlReady: true, fontsLoaded: false, fontError: false, forced: false }, false],
  [{ rtlReady: false, fontsLoaded: true, fontError: false, forced: false }, false],
  [{ rtlReady: false, fontsLoaded: false, fontError: false, forced: true }, true],
])('the root may render: %o is %s', (facts, may) => {
  expect(rootMayRender(facts)).toBe(may);
});

const unlock = { decision: 'decided', gate: '/(auth)/unlock', routedIntoApp: false } as const;
const behindUnlock = { ...unlock, routedIntoApp: true };
const pending = { ...unlock, decision: 'pending' } as const;
const open = { ...unlock, gate: null };

test.each<[Barrier, boolean, boolean]>([
  [open, true, false],
  [pending, false, false],
  [unlock, false, true],
  [behindUnlock, true, false],
  [{ ...behindUnlock, gate: '/(auth)/login' }, false, true],
])('%o lets the screens be there: %s, and is led away when it is stuck: %s', async (barrier, mounts, leaves) => {
  const { clock, ports } = phone();
  const reroute = vi.fn();
  createBarrierWatch({ clock: ports, report: vi.fn() })({ ...barrier, reroute });
  await clock.advance(2999);
  expect(reroute).not.toHaveBeenCalled();
  await clock.advance(60_000);
  expect(protectedMayMount(barrier)).toBe(mounts);
  expect(reroute.mock.calls).toEqual(leaves ? [[barrier.gate]] : []);
});

test('only one barrier of a process leads away, and none that has gone', async () => {
  const { clock, ports } = phone();
  const reroute = vi.fn();
  const report = vi.fn();
  const watch = createBarrierWatch({ clock: ports, report });
  watch({ ...unlock, reroute })();
  await clock.advance(5000);
  expect(reroute).not.toHaveBeenCalled();
  for (const each of [unlock, unlock]) watch({ ...each, reroute });
  await clock.advance(5000);
  watch({ ...unlock, reroute });
  await clock.advance(5000);
  expect(reroute).toHaveBeenCalledOnce();
  expect(report.mock.calls).toEqual([[{ decision: 'decided', gate: '/(auth)/unlock', activeMs: 3000 }]]);
});
