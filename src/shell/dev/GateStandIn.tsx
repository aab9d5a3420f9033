import { useLocalSearchParams, usePathname } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';

import { authScreenFirstFrame } from '@/core/launch/launchMarks';
import { appUnlockMachine } from '@/core/lock/lockRuntime';
import { cardLogin } from '@/core/session/cardLogin';
import { useAuthStore } from '@/core/session/sessionStore';
import { GhostButton } from '@/ui/pulse/GhostButton';
import { PulseCanvas } from '@/ui/pulse/PulseCanvas';
import { Text } from '@/ui/text/Text';

/** In place of a gate screen that is not built yet. */
export function GateStandIn() {
  const path = usePathname();
  const { mode } = useLocalSearchParams<{ mode?: string }>();
  const [said, setSaid] = useState('');
  const say = (promise: Promise<unknown>) => void promise.then((value) => setSaid(JSON.stringify(value)));
  return (
    <View onLayout={authScreenFirstFrame} style={{ flex: 1, padding: 24, gap: 12, justifyContent: 'center' }}>
      <PulseCanvas />
      <Text variant="title">{`${path} ${mode ?? ''}`}</Text>
      <GhostButton label="Sara" onPress={() => say(cardLogin('07701000103', 'tarvo-2026'))} />
      <GhostButton label="Unlock" onPress={() => say(appUnlockMachine().submitPassword('tarvo-2026'))} />
      <GhostButton label="Set-up done" onPress={() => useAuthStore.getState().setFirstRunVersion(2)} />
      <Text variant="note">{said}</Text>
    </View>
  );
}
