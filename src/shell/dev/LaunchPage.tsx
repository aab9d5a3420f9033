import { Stack, useLocalSearchParams } from 'expo-router';
import { useState, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createLaunchMachine, type LaunchMachine } from '@/core/launch/launchMachine';
import { LAUNCH_STYLE, launchHardStopMs, type LaunchStyle, launchTotalMs } from '@/core/launch/launchStyle';
import { clock } from '@/platform/clock/clock';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCard } from '@/ui/list/PulseCard';
import { LogoTopLine } from '@/ui/page/LogoTopLine';
import { PulseCanvas } from '@/ui/page/PulseCanvas';
import { Text } from '@/ui/text/Text';

import { PulseLaunchHost } from '../launch/PulseLaunchHost';

interface Play {
  readonly calm?: boolean;
  readonly style?: LaunchStyle;
  begin(machine: LaunchMachine): void;
}

const PLAYS: Readonly<Record<string, Play>> = {
  rise: { begin: (machine) => machine.coldStart('app') },
  crossfade: {
    begin(machine) {
      machine.coldStart('gate');
      machine.routedIntoApp();
    },
  },
  'reduced motion': { calm: true, begin: (machine) => machine.coldStart('app') },
  'owners’ home': {
    begin(machine) {
      machine.coldStart('app');
      clock.after(500, machine.dropCard);
    },
  },
  'pulse line': {
    style: 'pulse',
    begin(machine) {
      machine.reportCard({ x: 34, y: 560, width: 322, height: 40 });
      machine.coldStart('app');
    },
  },
};

/** Plays on a machine of its own: nothing else of the app hears of it. */
function begin(name = '') {
  const { calm = false, style = LAUNCH_STYLE, begin: start } = PLAYS[name] ?? {};
  const machine = createLaunchMachine({
    now: clock.now,
    setTimer: clock.after,
    reduceMotion: () => calm,
    totalMs: () => launchTotalMs(style),
    hardStopMs: () => launchHardStopMs(style),
    hideSplash: () => undefined,
    onLaunchDone: () => undefined,
  });
  start?.(machine);
  return { machine, style };
}

/** Plays the launch animation in each of its forms: `/dev/launch?play=rise` does it at once. A tap skips it. */
export function LaunchPage() {
  const { play } = useLocalSearchParams<{ play?: string }>();
  const { top } = useSafeAreaInsets();
  const [{ machine, style }, setPlay] = useState(() => begin(play));
  const state = useSyncExternalStore(machine.subscribe, machine.state, machine.state);

  return (
    <>
      <Stack.Screen options={{ headerShown: false }} />
      <PulseCanvas />
      <View style={{ flex: 1, paddingHorizontal: 16, paddingTop: top + 12, gap: 12 }}>
        <LogoTopLine />
        {Object.keys(PLAYS).map((name) => (
          <GhostButton key={name} label={name} onPress={() => setPlay(begin(name))} />
        ))}
        <PulseCard style={{ padding: 18 }}>
          <Text variant="label">{state.kind === 'done' ? `done: ${state.how}` : state.kind}</Text>
        </PulseCard>
      </View>
      <PulseLaunchHost machine={machine} state={state} style={style} />
    </>
  );
}
