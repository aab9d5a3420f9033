import { View } from 'react-native';

import { Skeleton } from './Skeleton';

interface Props {
  count?: number;
  itemHeight?: number;
  className?: string;
}

/** Stands in for a list. */
export function SkeletonRows({ count = 3, itemHeight = 56, className = '' }: Props) {
  return (
    <View className={`gap-2 ${className}`}>
      {Array.from({ length: count }, (_, row) => (
        <Skeleton key={row} className="w-full" style={{ height: itemHeight }} />
      ))}
    </View>
  );
}
