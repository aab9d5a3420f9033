import { expect, test } from 'vitest';

import type { LaunchState } from './launchMachine';
import { calmLaunch, ecgMode, launchHardStopMs, type LaunchStyle, launchTotalMs } from './launchStyle';
import { FOUNDERS_FRAME_CAP_MS, phaseAt } from './launchTiming';

test('a slow play that also waits for the owners’ home still ends by itself', () => {
  expect(launchHardStopMs('rise')).toBeGreaterThanOrEqual(launchTotalMs('rise') + FOUNDERS_FRAME_CAP_MS);
});

test('a build that only fades is calm for everybody', () => {
  expect([calmLaunch(false), calmLaunch(true), calmLaunch(false, 'fade')]).toEqual([false, true, true]);
});

test('each phase ends where the next one starts', () => {
  expect([79, 80, 379, 380, 559, 560, 879, 880].map(phaseAt).join(' ')).toBe(
    'hold draw draw beat beat carry carry done',
  );
});

const playing: LaunchState = { kind: 'playing', variant: 'direct', ending: 'card', startedAt: 0 };

test.each<[string, LaunchState, boolean, LaunchStyle]>([
  ['static', playing, true, 'pulse'],
  ['handoff', playing, false, 'pulse'],
  ['draw', playing, false, 'rise'],
  ['draw', { ...playing, ending: 'nocard' }, false, 'pulse'],
  ['draw', { ...playing, variant: 'reduce' }, false, 'pulse'],
  ['draw', { kind: 'done', played: true, how: 'end' }, false, 'pulse'],
])('the pulse card’s line: %s', (mode, state, reduce, style) => {
  expect(ecgMode(state, reduce, style)).toBe(mode);
});
