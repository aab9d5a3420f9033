import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LogoTopLine } from '@/ui/pulse/LogoTopLine';
import { PulseCanvas } from '@/ui/pulse/PulseCanvas';
import { StateBody } from '@/ui/pulse/StateBody';
import { StateCard } from '@/ui/pulse/StateCard';

/** The first page, until people can sign in. */
export function HomePage() {
  const { t } = useTranslation();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={{ flex: 1 }}>
      <PulseCanvas />
      <View style={{ flex: 1, paddingHorizontal: 16, paddingTop: top + 12, paddingBottom: bottom }}>
        <LogoTopLine />
        <StateBody>
          <StateCard icon="inbox" tone="blue" title={t('home.welcome')} body={t('home.soon')} />
        </StateBody>
      </View>
    </View>
  );
}
