import { StyleSheet, View } from 'react-native';

import type { LaunchMachine, LaunchState } from '@/core/launch/launchMachine';
import { LAUNCH_STYLE, type LaunchStyle } from '@/core/launch/launchStyle';

import { PulseLaunch } from './PulseLaunch';
import { RiseLaunch } from './RiseLaunch';

interface Props {
  machine: LaunchMachine;
  state: LaunchState;
  style?: LaunchStyle;
}

/** The launch animation while it plays. It belongs above every screen. */
export function PulseLaunchHost({ machine, state, style = LAUNCH_STYLE }: Props) {
  if (state.kind !== 'playing') return null;
  const Launch = style === 'pulse' ? PulseLaunch : RiseLaunch;
  return (
    <View style={[StyleSheet.absoluteFill, { pointerEvents: 'box-none' }]}>
      <Launch key={state.startedAt} machine={machine} state={state} />
    </View>
  );
}
