import { View } from 'react-native';

import { Skeleton } from './Skeleton';

/** Stands in for a card with a figure and two lines. */
export function SkeletonCard() {
  return (
    <View className="gap-3">
      <Skeleton className="w-2/3" style={{ height: 14 }} />
      <Skeleton className="w-1/2" style={{ height: 36 }} />
      <View className="mt-1 gap-2">
        <Skeleton className="w-full" style={{ height: 12 }} />
        <Skeleton className="w-4/5" style={{ height: 12 }} />
      </View>
    </View>
  );
}
