import { View } from 'react-native';

import { PulseCard } from '@/ui/list/PulseCard';
import { PlaceholderBars } from '@/ui/status/PlaceholderBars';

/** Cards in the place of those that are on their way. */
export function SkeletonCard({ lines = 1 }: { lines?: number }) {
  return (
    <View style={{ gap: 12 }}>
      {Array.from({ length: lines }, (_, i) => (
        <PulseCard key={i} style={{ padding: 18 }}>
          <PlaceholderBars />
        </PulseCard>
      ))}
    </View>
  );
}
