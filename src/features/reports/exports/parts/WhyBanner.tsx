import { View } from 'react-native';

import { StatusBanner } from '@/ui/status/StatusBanner';

import type { WhyLine } from '../model/configVM';

/** Why the button below is off. */
export const WhyBanner = ({ why }: { why: WhyLine | null }) =>
  why && (
    <View style={{ paddingHorizontal: 16, paddingTop: 8 }}>
      <StatusBanner variant="attention" icon={why.kind === 'offline' ? 'wifioff' : 'clock'} text={why.text} />
    </View>
  );
