import { Redirect, Stack, useLocalSearchParams } from 'expo-router';
import { useState, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createLaunchMachine, type LaunchMachine } from '@/core/launch/launchMachine';
import { launchHardStopMs, launchTotalMs } from '@/core/launch/launchStyle';
import { clock } from '@/platform/clock/clock';
import { GhostButton } from '@/ui/pulse/GhostButton';
import { LogoTopLine } from '@/ui/pulse/LogoTopLine';
import { PulseCanvas } from '@/ui/pulse/PulseCanvas';
import { PulseCard } from '@/ui/pulse/PulseCard';
import { Text } from '@/ui/text/Text';

import { PulseLaunchHost } from '../launch/PulseLaunchHost';

const PLAYS: Readonly<Record<string, { calm?: boolean; begin(machine: LaunchMachine): void }>> = {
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
};

/** A machine of its own, so that nothing else of the app hears of it. */
function begin(name = ''): LaunchMachine {
  const play = PLAYS[name];
  const machine = createLaunchMachine({
    now: clock.now,
    setTimer: clock.after,
    reduceMotion: () => play?.calm ?? false,
    totalMs: () => launchTotalMs(),
    hardStopMs: () => launchHardStopMs(),
    hideSplash: () => undefined,
    onLaunchDone: () => undefined,
  });
  play?.begin(machine);
  return machine;
}

/** Plays the launch animation in each of its forms: `/dev/launch?play=rise` does it at once. A tap skips it. */
export function LaunchPage() {
  const { play } = useLocalSearchParams<{ play?: string }>();
  const { top } = useSafeAreaInsets();
  const [machine, setMachine] = useState(() => begin(play));
  const state = useSyncExternalStore(machine.subscribe, machine.state, machine.state);

  if (!__DEV__) return <Redirect href="/" />;
  return (
    <>
      <Stack.Screen options={{ headerShown: false }} />
      <PulseCanvas />
      <View style={{ flex: 1, paddingHorizontal: 16, paddingTop: top + 12, gap: 12 }}>
        <LogoTopLine />
        {Object.keys(PLAYS).map((name) => (
          <GhostButton key={name} label={name} onPress={() => setMachine(begin(name))} />
        ))}
        <PulseCard style={{ padding: 18 }}>
          <Text variant="label">{state.kind === 'done' ? `done: ${state.how}` : state.kind}</Text>
        </PulseCard>
      </View>
      <PulseLaunchHost machine={machine} state={state} />
    </>
  );
}
