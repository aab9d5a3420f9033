import { useMemo, useSyncExternalStore } from 'react';

import { foundersFirstFrame, launchDone, leaveTodayBeforeFirstFrame } from '@/core/nav/signals';
import { clock } from '@/platform/clock/clock';

import { type CardTarget, createLaunchMachine, type LaunchState } from './launchMachine';
import { appFirstFrame } from './launchMarks';
import { calmCrossfadeMs, calmLaunch, type EcgMode, ecgMode, launchHardStopMs, launchTotalMs } from './launchStyle';

let reduceMotion = false;
let returning = true;

export const launchMachine = createLaunchMachine({
  now: clock.now,
  setTimer: clock.after,
  reduceMotion: () => calmLaunch(reduceMotion),
  calmCrossfadeMs: () => calmCrossfadeMs(),
  totalMs: () => launchTotalMs(),
  hardStopMs: () => launchHardStopMs(),
  hideSplash: appFirstFrame,
  onLaunchDone: launchDone.fire,
});
foundersFirstFrame.on(launchMachine.foundersFrame);

export const useLaunchState = ({ subscribe, state } = launchMachine): LaunchState =>
  useSyncExternalStore(subscribe, state, state);

/** From the phone's settings, before play begins. */
export function setLaunchReduceMotion(on: boolean): void {
  reduceMotion = on;
}

/** Whether the greeting welcomes somebody back. */
export function setLaunchReturning(again: boolean): void {
  returning = again;
}

export const launchGreetingKey = () => (returning ? 'common.launch_welcome_back' : 'common.launch_welcome');

/** Somebody who landed on Today was sent on to the owners' home. */
export function launchLeftToday(): void {
  launchMachine.dropCard();
  leaveTodayBeforeFirstFrame();
}

/** The owners' home is drawn. */
export const markFoundersFirstFrame = (): void => foundersFirstFrame.fire();

/** Once a mount of Today: where its pulse card draws the line, or null when it shows no card. */
export const registerPulseCardTarget = (card: CardTarget | null): void => launchMachine.reportCard(card);

/** How Today's pulse card shows its line. */
export function usePulseHandoff(): { ecgMode: EcgMode } {
  const state = useLaunchState();
  return useMemo(() => ({ ecgMode: ecgMode(state, reduceMotion) }), [state]);
}
