import { expect, test, vi } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';

import type { GateInputs } from './gateRoute';
import { BURST, createRouteBreaker } from './routeBreaker';
import { steer } from './steer';

const inside: GateInputs = {
  signedIn: true,
  sessionKind: 'card',
  mustChangePw: false,
  graceLocked: false,
  appLocked: false,
  firstRunVersion: 2,
};

function run(due: Partial<GateInputs>, at: string, { mode = '', shown = false, canGoBack = true, open = true } = {}) {
  const did: string[] = [];
  const note = (name: string) => (value?: unknown) =>
    void did.push(typeof value === 'string' ? `${name} ${value}` : name);
  const done = steer(
    { ...inside, ...due },
    { segments: at ? at.split('/') : [], mode },
    {
      router: { push: note('push'), replace: note('replace'), back: note('back'), canGoBack: () => canGoBack },
      breaker: { allow: () => open },
      hasRoutedIntoApp: () => shown,
      noteRouteGroup: note('stay in'),
      abortLaunch: note('abort launch'),
      record: () => undefined,
    },
  );
  return done ? did : [...did, 'later'];
}

const locked = { appLocked: true };

test.each<[string, string[], string[]]>([
  ['a screen that may stay', run({}, '(app)'), ['stay in (app)']],
  ['a page that a link has opened', run({}, '(tasks)/leave/new'), ['stay in (app)']],
  ['a colleague who may sign in', run({}, '(auth)/login', { mode: 'switch' }), ['stay in (auth)']],
  ['a start that is locked', run(locked, '(app)'), ['abort launch', 'replace /(auth)/unlock']],
  ['an app that locks behind the user', run(locked, '(app)', { shown: true }), ['abort launch', 'push /lock']],
  ['an unlocked app', run({}, 'lock', { shown: true }), ['back']],
  ['an unlocked app with nothing below', run({}, 'lock', { canGoBack: false }), ['replace /']],
  ['a gate that was passed', run({}, '(auth)/unlock'), ['replace /']],
  ['a refused command', run(locked, '(app)', { open: false }), ['abort launch', 'later']],
])('%s', (_, did, expected) => {
  expect(did).toEqual(expected);
});

test('a loop of routes is slowed down for good after a burst', async () => {
  const clock = createFakeClock(0);
  const onTrip = vi.fn();
  const breaker = createRouteBreaker({ now: clock.now, onTrip });
  const times = [0, 100, 200, 300, 1700, 2000, 9000, 9100];
  const allowed: boolean[] = [];
  for (const time of times) {
    await clock.advance(time - clock.now());
    allowed.push(breaker.allow('/'));
  }
  expect(allowed).toEqual([true, true, true, false, true, false, true, false]);
  expect(onTrip.mock.calls).toEqual([[{ target: '/', inWindow: BURST + 1 }]]);
  expect(breaker.tripped()).toBe(true);
});

test('a clock that is put right neither trips the breaker nor keeps it closed', () => {
  let now = 7_200_000;
  const breaker = createRouteBreaker({ now: () => now });
  const burst = () => Array.from({ length: BURST }, () => breaker.allow('/'));
  burst();
  now = 3_600_000;
  expect([burst(), breaker.tripped()]).toEqual([[true, true, true], false]);
  expect([breaker.allow('/'), breaker.tripped()]).toEqual([false, true]);
  now = 0;
  expect(breaker.allow('/')).toBe(true);
});
