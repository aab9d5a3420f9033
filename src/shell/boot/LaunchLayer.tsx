import { useLayoutEffect } from 'react';
import { useReducedMotion } from 'react-native-reanimated';

import { launchMachine, setLaunchReduceMotion, setLaunchReturning, useLaunchState } from '@/core/launch/launch';
import { setStartIntoToday } from '@/core/nav/signals';
import { useAuthStore } from '@/core/session/sessionStore';

import { PulseLaunchHost } from '../launch/PulseLaunchHost';
import { predictGateOnLaunch } from './gateInputs';

/** The launch animation above the first screen. */
export function LaunchLayer() {
  const state = useLaunchState();
  const reduceMotion = useReducedMotion();

  // before anything is painted, or the first screen would flash up
  useLayoutEffect(() => {
    const gateFirst = predictGateOnLaunch();
    setStartIntoToday(!gateFirst);
    setLaunchReduceMotion(reduceMotion);
    setLaunchReturning(useAuthStore.getState().isAuthenticated);
    launchMachine.coldStart(gateFirst ? 'gate' : 'app');
  }, [reduceMotion]);

  return <PulseLaunchHost machine={launchMachine} state={state} />;
}
