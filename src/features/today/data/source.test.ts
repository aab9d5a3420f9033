/*
 * Drives the Today source with fake ports and a fake clock, to check when it reports, when it asks
 * the server and what outcome each caller gets. The tests fire the launch signal by hand, because
 * no refresh starts its work before it.
 */
import { expect, test, vi } from 'vitest';

import type { AppGate } from '@/core/feature/gate';
import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import { oneShot } from '@/core/nav/oneShot';
import type { BootstrapResult } from '@/core/sync/pull/fetchBootstrap';
import { createFakeClock } from '@/platform/clock/fakeClock';

import { bootstrapOf } from '../testing/fakeDay';
import { createTodaySource, REFRESH_CEILING_MS } from './source';

/**
 * Builds a new source for each test, as the running refresh and the last reported answer are kept
 * inside it. `given` replaces single read ports, and `after` ties the ceiling to the fake clock.
 */
function phone(given: Parameters<typeof fakeReadPorts>[0] = {}) {
  const clock = createFakeClock();
  const launchDone = oneShot();
  const ports = {
    ...fakeReadPorts({ body: bootstrapOf({}, { role_code: 'supervisor' }), ...given }),
    approvalsPulledAt: () => null,
    runTier0: vi.fn(async () => ({ status: 'ok' as const, body: {}, bytes: 0 })),
    recheck: async () => true,
    launchDone,
    reportPerformanceIssue: vi.fn(),
    after: clock.after,
  };
  return { clock, launchDone, ports, source: createTodaySource(ports) };
}

test('a locked phone gives nothing, and missing figures are reported once for each answer', () => {
  const gate = vi.fn((): AppGate => 'vault_locked');
  const { source, ports } = phone({ gate });
  expect(source.read()).toEqual({ gated: true });
  gate.mockReturnValue('open');
  source.read();
  source.read();
  const { reportPerformanceIssue: report } = ports;
  // Two open reads make one report, since the owner and the time of the answer are the same.
  // Storing an answer with a new time changes that pair, and the next read reports again.
  expect(report.mock.calls).toEqual([[{ variant: 'team_leader', reason: 'missing', kind: null }]]);
  ports.storeBootstrap(bootstrapOf({}, { role_code: 'supervisor' }), '2026-03-05T06:20:00Z');
  source.read();
  expect(report).toHaveBeenCalledTimes(2);
});

test('a refresh waits for the launch, runs once at a time, and ends in time', async () => {
  let answer: (value: BootstrapResult) => void = () => undefined;
  const fetchBootstrap = vi.fn(
    () =>
      new Promise<BootstrapResult>((done) => {
        answer = done;
      }),
  );
  const { clock, launchDone, ports, source } = phone({ fetchBootstrap });
  const first = source.refresh();
  // The very same promise comes back: `tryAgain` joins the running refresh and does not start its
  // own work.
  expect(source.tryAgain()).toBe(first);
  await clock.advance(1000);
  expect(fetchBootstrap).not.toHaveBeenCalled();
  launchDone.fire();
  // The fetch starts now but is never answered, so only the ceiling can end the refresh, and it
  // ends as an error.
  await clock.advance(REFRESH_CEILING_MS);
  expect(await first).toBe('error');

  const second = source.refresh();
  // Lets the pending promise steps run, so that the second fetch has been made and `answer`
  // belongs to it.
  await clock.advance(0);
  // Two fetches by now, and still no `runTier0`, which shows that the earlier `tryAgain` only
  // joined in. Its own work runs further down, when nothing else is under way.
  expect([fetchBootstrap.mock.calls.length, ports.runTier0.mock.calls.length]).toEqual([2, 0]);
  answer({ status: 'ok', body: {}, bytes: 0 });
  expect(await second).toBe('ok');
  expect(await source.tryAgain()).toBe('ok');
  expect(ports.runTier0).toHaveBeenCalledOnce();
});

test('a refresh after a change does not take the answer that was on its way', async () => {
  const fetchBootstrap = vi.fn().mockResolvedValueOnce({ status: 'not_modified' }).mockResolvedValue({ status: 'ok' });
  const { launchDone, source } = phone({ fetchBootstrap });
  launchDone.fire();
  const outcomes = await Promise.all([source.refresh(), source.refreshAnew(), source.refreshAnew()]);
  // The first refresh keeps the early answer. Both later callers wait for it to end, then share
  // one new refresh, which makes two fetches and not three.
  expect([outcomes, fetchBootstrap.mock.calls.length]).toEqual([['not_modified', 'ok', 'ok'], 2]);
});

test('nothing is asked for while the phone is locked, and a failure is an outcome', async () => {
  const fetchBootstrap = vi.fn().mockRejectedValue(new Error('no'));
  const gate = vi.fn((): AppGate => 'app_lock');
  const { launchDone, source } = phone({ fetchBootstrap, gate });
  launchDone.fire();
  // A closed gate ends the refresh as `idle` before any fetch. With the gate open, the rejected
  // fetch becomes the outcome `error` and does not throw.
  expect([await source.refresh(), fetchBootstrap.mock.calls.length]).toEqual(['idle', 0]);
  gate.mockReturnValue('open');
  expect(await source.refresh()).toBe('error');
});
