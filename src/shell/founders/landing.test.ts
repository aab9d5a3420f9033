import { expect, test, vi } from 'vitest';

import { oneShot } from '@/core/nav/oneShot';

import { landingPlan, runLanding } from './landing';

const FOUNDER = { isFounder: true, alreadyLanded: false, pathname: '/', knownAtMount: false, launchDone: false };

test.each([
  ['none', { isFounder: false }],
  ['none', { alreadyLanded: true }],
  ['none', { pathname: '/inbox' }],
  ['now', { knownAtMount: true }],
  ['now', { launchDone: true }],
  ['after_launch', {}],
])('%s: %o', (plan, change) => expect(landingPlan({ ...FOUNDER, ...change })).toBe(plan));

/** A router that refuses the first commands, and a phone that draws as many frames as it is told. */
function createPhone(refusals: number) {
  const launchDone = oneShot();
  const waiting: (() => void)[] = [];
  let landed = false;
  const replace = vi.fn(() => {
    if (replace.mock.calls.length <= refusals) throw new Error('busy');
  });
  const phone = {
    replace,
    launchDone,
    leftToday: vi.fn(),
    nextFrame: (callback: () => void) => void waiting.push(callback),
    isLanded: () => landed,
    markLanded: () => void (landed = true),
    report: vi.fn(),
  };
  const drawFrames = (count: number) => {
    for (let frame = 0; frame < count; frame += 1) waiting.shift()?.();
  };
  return { ...phone, drawFrames };
}

test('during the launch a founder leaves Today at once, and the launch does not wait for it', () => {
  const phone = createPhone(0);
  runLanding('now', phone);
  expect([phone.replace, phone.leftToday].map((call) => call.mock.calls.length)).toEqual([1, 1]);
  runLanding('now', phone);
  expect(phone.replace).toHaveBeenCalledOnce();
});

test('a busy router is asked six times, once more after the launch, and then the founder stays', () => {
  const phone = createPhone(12);
  runLanding('now', phone);
  phone.drawFrames(20);
  expect(phone.replace).toHaveBeenCalledTimes(6);
  phone.launchDone.fire();
  phone.drawFrames(20);
  expect(phone.replace).toHaveBeenCalledTimes(12);
  expect(phone.report).toHaveBeenCalledOnce();
  expect([phone.isLanded(), phone.leftToday.mock.calls.length]).toEqual([false, 0]);
});

test('what was given up does not land later', () => {
  const phone = createPhone(1);
  runLanding('now', phone)();
  runLanding('after_launch', phone)();
  phone.drawFrames(2);
  phone.launchDone.fire();
  expect(phone.isLanded()).toBe(false);
});
