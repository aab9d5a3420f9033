import { Redirect } from 'expo-router';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LogoTopLine } from '@/ui/page/LogoTopLine';
import { PulseCanvas } from '@/ui/page/PulseCanvas';

import { useGateInputs } from '../boot/gateInputs';
import { LetterForm } from './inside/LetterForm';
import { OutboxCard } from './inside/OutboxCard';
import { PhoneSwitches } from './inside/PhoneSwitches';
import { PlaceCard } from './inside/PlaceCard';
import { ServerSwitches } from './inside/ServerSwitches';
import { SessionCard } from './inside/SessionCard';
import { VaultCard } from './inside/VaultCard';

/** The offline engine at work, and a switch for everything that can go wrong. Sign in first, then open `/dev/inside`. */
export function InsidePage() {
  const { top, bottom } = useSafeAreaInsets();
  const { signedIn } = useGateInputs();
  if (!signedIn) return <Redirect href="/" />;
  return (
    <View style={{ flex: 1 }}>
      <PulseCanvas />
      <ScrollView
        contentContainerStyle={{ paddingHorizontal: 16, paddingTop: top + 12, paddingBottom: bottom + 40, gap: 4 }}
      >
        <LogoTopLine />
        <View style={{ height: 12 }} />
        <SessionCard />
        <LetterForm />
        <OutboxCard />
        <VaultCard />
        <PhoneSwitches />
        <PlaceCard />
        <ServerSwitches />
      </ScrollView>
    </View>
  );
}
