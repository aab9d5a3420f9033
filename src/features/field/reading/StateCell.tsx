import { View } from 'react-native';

import { EmptyState } from '@/ui/read/EmptyState';
import { SectionError } from '@/ui/read/SectionError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';

import type { StateItem } from './stateItem';

export function StateCell({ item, onRetry }: { item: StateItem; onRetry?: () => void }) {
  if (item.type === 'empty')
    return <EmptyState icon={item.icon} tone={item.tone} title={item.title} body={item.body} />;
  return (
    <View style={{ marginBottom: 12 }}>
      {item.type === 'skeleton' ? (
        <SkeletonCard lines={item.lines} />
      ) : (
        <SectionError title={item.title} body={item.body} retry={item.retry} onRetry={onRetry} />
      )}
    </View>
  );
}
