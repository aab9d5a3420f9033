import { describe, expect, test, vi } from 'vitest';

import { createFakeClock } from '@/platform/clock/fakeClock';

import { createLaunchMachine, type LaunchMachine, type LaunchPorts } from './launchMachine';

const CARD = { x: 24, y: 300, width: 342, height: 64 };

function launch(ports: Partial<LaunchPorts> = {}) {
  const clock = createFakeClock(0);
  const hideSplash = vi.fn();
  const onLaunchDone = vi.fn();
  const machine = createLaunchMachine({
    now: clock.now,
    setTimer: clock.after,
    reduceMotion: () => false,
    hideSplash,
    onLaunchDone,
    ...ports,
  });
  return { machine, clock, hideSplash, onLaunchDone };
}

const calm = { reduceMotion: () => true };
const playing = (rest: object) => ({ kind: 'playing', startedAt: 0, ...rest });
const done = (how: string) => ({ kind: 'done', played: how !== 'none', how });

describe('a start', () => {
  test('into the app plays until it ends, and hides the splash with its first frame', async () => {
    const { machine, clock, hideSplash, onLaunchDone } = launch();
    const heard: unknown[] = [];
    machine.subscribe((state) => heard.push(state));
    machine.firstFrame();
    machine.tap();
    machine.coldStart('app');
    expect(machine.state()).toEqual(playing({ variant: 'direct', ending: 'pending' }));
    expect(hideSplash).not.toHaveBeenCalled();
    machine.firstFrame();
    expect(hideSplash).toHaveBeenCalledOnce();
    machine.coldStart('gate');
    machine.routedIntoApp();
    await clock.advance(879);
    expect(machine.state().kind).toBe('playing');
    expect(onLaunchDone).not.toHaveBeenCalled();
    await clock.advance(1);
    expect(machine.state()).toEqual(done('end'));
    machine.tap();
    machine.noLaunch();
    await clock.advance(5000);
    expect(machine.state()).toEqual(done('end'));
    expect(onLaunchDone).toHaveBeenCalledOnce();
    expect(heard).toEqual([
      playing({ variant: 'direct', ending: 'pending' }),
      playing({ variant: 'direct', ending: 'nocard' }),
      done('end'),
    ]);
  });

  test('into a gate screen plays when the app is entered, and again after another gate', async () => {
    const { machine, clock, hideSplash, onLaunchDone } = launch();
    machine.coldStart('gate');
    machine.tap();
    await clock.advance(60_000);
    expect(machine.state()).toEqual({ kind: 'waiting' });
    machine.routedIntoApp();
    machine.firstFrame();
    expect(hideSplash).not.toHaveBeenCalled();
    await clock.advance(800);
    machine.abort();
    await clock.advance(5000);
    expect(machine.state()).toEqual({ kind: 'waiting' });
    expect(onLaunchDone).not.toHaveBeenCalled();
    machine.routedIntoApp();
    expect(machine.state()).toEqual(playing({ variant: 'crossfade', ending: 'pending', startedAt: 65_800 }));
    await clock.advance(879);
    expect(onLaunchDone).not.toHaveBeenCalled();
    await clock.advance(1);
    expect(onLaunchDone).toHaveBeenCalledOnce();
  });

  test.each<[string, (machine: LaunchMachine) => void]>([
    ['at once', () => undefined],
    ['after a gate', (machine) => machine.coldStart('gate')],
  ])('without an animation is over %s', (_, before) => {
    const { machine, onLaunchDone } = launch();
    before(machine);
    machine.noLaunch();
    expect(machine.state()).toEqual(done('none'));
    expect(onLaunchDone).toHaveBeenCalledOnce();
  });

  test('with less motion is a short fade of the length that the build gives', async () => {
    const { machine, clock, hideSplash } = launch({ ...calm, calmCrossfadeMs: () => 280 });
    machine.coldStart('app');
    machine.firstFrame();
    expect(hideSplash).toHaveBeenCalledOnce();
    await clock.advance(279);
    expect(machine.state()).toEqual(playing({ variant: 'reduce', ending: 'pending' }));
    await clock.advance(1);
    expect(machine.state()).toEqual(done('end'));
  });

  test('that never ends by itself is stopped', async () => {
    const { machine, clock } = launch({ totalMs: () => 90_000, hardStopMs: () => 2300 });
    machine.coldStart('app');
    await clock.advance(2300);
    expect(machine.state()).toEqual(done('hard_stop'));
  });
});

test.each<[string, string, readonly (number | 'start' | typeof CARD | null)[]]>([
  ['card', 'a card reported before play', [CARD, 'start']],
  ['card', 'a card in time', ['start', 559, CARD]],
  ['nocard', 'no card', ['start', null, CARD]],
  ['nocard', 'a card too late', ['start', 560, CARD]],
])('the animation ends with "%s": %s', async (ending, _, steps) => {
  const { machine, clock } = launch();
  for (const step of steps) {
    if (step === 'start') machine.coldStart('app');
    else if (typeof step === 'number') await clock.advance(step);
    else machine.reportCard(step);
  }
  expect(machine.state()).toMatchObject({ kind: 'playing', ending });
  expect(machine.card()).toEqual(CARD);
});

describe('a launch that leaves Today', () => {
  async function held(ports: Partial<LaunchPorts> = {}) {
    const made = launch(ports);
    made.machine.coldStart('app');
    made.machine.reportCard(CARD);
    await made.clock.advance(100);
    made.machine.dropCard();
    made.machine.reportCard(CARD);
    expect(made.machine.card()).toBeNull();
    expect(made.machine.state()).toMatchObject({ kind: 'playing', ending: 'nocard', hold: true });
    return made;
  }

  test.each<[string, (machine: LaunchMachine) => void]>([
    ['end', (machine) => machine.end()],
    ['tap', (machine) => [machine.tap(), machine.end()]],
    ['tap', (machine) => [machine.end(), machine.tap()]],
  ])('ends with "%s" once the owners’ home has drawn', async (how, ask) => {
    const { machine } = await held();
    ask(machine);
    expect(machine.state().kind).toBe('playing');
    machine.foundersFrame();
    expect(machine.state()).toEqual(done(how));
  });

  test('plays on when the home draws early', async () => {
    const { machine, clock } = await held();
    machine.foundersFrame();
    expect(machine.state()).toEqual(playing({ variant: 'direct', ending: 'nocard' }));
    await clock.advance(780);
    expect(machine.state()).toEqual(done('end'));
  });

  test('waits 700 ms at the most, and never beyond the hard stop', async () => {
    const slow = await held({ totalMs: () => 200 });
    await slow.clock.advance(699);
    expect(slow.machine.state().kind).toBe('playing');
    await slow.clock.advance(1);
    expect(slow.machine.state()).toEqual(done('end'));

    const stopped = await held({ hardStopMs: () => 500 });
    await stopped.clock.advance(400);
    expect(stopped.machine.state()).toEqual(done('hard_stop'));
    await stopped.clock.advance(1000);
    expect(stopped.onLaunchDone).toHaveBeenCalledOnce();
  });

  test('fades in full after the wait when motion is reduced', async () => {
    const { machine, clock } = await held(calm);
    await clock.advance(300);
    machine.foundersFrame();
    await clock.advance(179);
    expect(machine.state()).toEqual(playing({ variant: 'reduce', ending: 'nocard' }));
    await clock.advance(1);
    expect(machine.state()).toEqual(done('end'));
  });

  test('waits for nothing when the home has drawn before', () => {
    const { machine } = launch();
    machine.coldStart('app');
    machine.foundersFrame();
    machine.dropCard();
    expect(machine.state()).toEqual(playing({ variant: 'direct', ending: 'nocard' }));
  });
});
