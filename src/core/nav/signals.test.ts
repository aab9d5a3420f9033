import { expect, test, vi } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';

import { createFirstFrameGate } from './firstFrameGate';
import { oneShot } from './oneShot';

test('a signal reaches every listener once, also one that comes late', () => {
  const signal = oneShot();
  const heard: string[] = [];
  signal.on(() => {
    heard.push('a');
    signal.on(() => heard.push('late'));
    throw new Error('a');
  });
  signal.on(() => heard.push('gone'))();
  signal.on(() => heard.push('b'));
  signal.fire();
  signal.fire();
  expect(heard).toEqual(['a', 'late', 'b']);
  expect(() =>
    signal.on(() => {
      throw new Error('mine');
    }),
  ).toThrow('mine');
  signal.reset();
  expect(signal.fired()).toBe(false);
});

type Gate = ReturnType<typeof createFirstFrameGate>;

test.each<[string, boolean, (gate: Gate, signal: ReturnType<typeof oneShot>) => void]>([
  ['nothing is drawn', false, () => undefined],
  ['the launch starts into the screen', false, (gate) => gate.setStart(true)],
  ['the screen is drawn', true, (_, signal) => signal.fire()],
  ['the launch starts elsewhere', true, (gate) => [false, true].forEach(gate.setStart)],
  ['the launch goes elsewhere', true, (gate) => [gate.setStart(true), gate.leave()]],
])('work waits for the first frame at most 3 s: %s', async (_, atOnce, happens) => {
  for (const before of [true, false]) {
    const clock = createFakeClock();
    const signal = oneShot();
    const gate = createFirstFrameGate({ signal, setTimer: clock.after });
    const go = vi.fn();
    if (before) happens(gate, signal);
    void gate.when().then(go);
    expect(gate.when()).toBe(gate.when());
    if (!before) happens(gate, signal);
    await clock.advance(2999);
    expect(go).toHaveBeenCalledTimes(atOnce ? 1 : 0);
    await clock.advance(1);
    expect(go).toHaveBeenCalledOnce();
  }
});
