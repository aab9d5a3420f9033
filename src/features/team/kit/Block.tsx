import type { ReactNode } from 'react';
import { View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';

import { Line } from './Line';

interface Props {
  title?: string | null;
  explain?: string | null;
  children: ReactNode;
}

/** A card on one matter. */
export const Block = ({ title, explain, children }: Props) => (
  <PulseCard style={{ gap: 10, padding: 16 }}>
    {title || explain ? (
      <View style={{ gap: 2 }}>
        <Line text={title} variant="heading" ink="primary" accessibilityRole="header" />
        <Line text={explain} />
      </View>
    ) : null}
    {children}
  </PulseCard>
);
