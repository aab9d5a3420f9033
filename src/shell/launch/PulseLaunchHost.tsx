import { StyleSheet, View } from 'react-native';

import type { LaunchMachine, LaunchState } from '@/core/launch/launchMachine';
import { LAUNCH_STYLE } from '@/core/launch/launchStyle';

import { PulseLaunch } from './PulseLaunch';
import { RiseLaunch } from './RiseLaunch';

/** The launch animation while it plays. It belongs above every screen. */
export function PulseLaunchHost({ machine, state }: { machine: LaunchMachine; state: LaunchState }) {
  if (state.kind !== 'playing') return null;
  const Launch = LAUNCH_STYLE === 'pulse' ? PulseLaunch : RiseLaunch;
  return (
    <View style={[StyleSheet.absoluteFill, { pointerEvents: 'box-none' }]}>
      <Launch key={state.startedAt} machine={machine} state={state} />
    </View>
  );
}
