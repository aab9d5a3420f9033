import { useLayoutEffect, useReducer } from 'react';
import { useReducedMotion } from 'react-native-reanimated';

import { launchMachine, setLaunchReduceMotion, setLaunchReturning, useLaunchState } from '@/core/launch/launch';
import { setStartIntoToday } from '@/core/nav/signals';
import { useBootDecision } from '@/core/nav/useBootDecision';
import { useAuthStore } from '@/core/session/sessionStore';

import { PulseLaunchHost } from '../launch/PulseLaunchHost';
import { predictGateOnLaunch, useRequiredGate } from './gateInputs';

/** The launch animation above the first screen. */
export function LaunchLayer({ machine = launchMachine }) {
  const state = useLaunchState(machine);
  const reduceMotion = useReducedMotion();
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);

  // before anything is painted, or the first screen would flash up
  useLayoutEffect(() => {
    const gateFirst = predictGateOnLaunch();
    setStartIntoToday(!gateFirst);
    setLaunchReduceMotion(reduceMotion);
    setLaunchReturning(useAuthStore.getState().isAuthenticated);
    machine.coldStart(gateFirst ? 'gate' : 'app');
    drawAgain(); // React begins to listen to the machine only after the first paint
  }, [machine, reduceMotion]);

  // as soon as the last gate is passed, while its screen is still there: else the app would flash up before the animation
  const mayEnter = useRequiredGate() === null;
  const isDecided = useBootDecision() === 'decided';
  useLayoutEffect(() => {
    if (isDecided && mayEnter) machine.routedIntoApp();
  }, [machine, isDecided, mayEnter]);

  return <PulseLaunchHost machine={machine} state={state} />;
}
