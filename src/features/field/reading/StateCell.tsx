/*
 * Draws the cell that stands in a list for an empty, a loading or a failed state.
 */
import { View } from 'react-native';

import { EmptyState } from '@/ui/read/EmptyState';
import { ReadError } from '@/ui/read/ReadError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';

import type { StateItem } from './stateItem';

export function StateCell({ item, onRetry }: { item: StateItem; onRetry?: () => void }) {
  if (item.type === 'empty')
    return <EmptyState icon={item.icon} tone={item.tone} title={item.title} body={item.body} />;
  // A type other than `empty` and `skeleton` lands on the error, the one state that uses
  // `onRetry`; both get the gap below.
  return (
    <View style={{ marginBottom: 12 }}>
      {item.type === 'skeleton' ? (
        <SkeletonCard lines={item.lines} />
      ) : (
        <ReadError title={item.title} onRetry={onRetry} />
      )}
    </View>
  );
}
