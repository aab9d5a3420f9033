import type { ComponentProps } from 'react';
import { View } from 'react-native';

import { StateCard } from '@/ui/status/StateCard';

type Props = Pick<ComponentProps<typeof StateCard>, 'icon' | 'tone' | 'title' | 'body'>;

/** A list with nothing in it, a little below what stands above it. */
export const EmptyState = (props: Props) => (
  <View style={{ marginTop: 12 }}>
    <StateCard {...props} />
  </View>
);
