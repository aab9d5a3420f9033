import type { ReactNode } from 'react';
import { View } from 'react-native';

import { layout } from './layout';
import { Line } from './Line';

interface Props {
  name: string;
  meta?: string | null;
  end?: ReactNode;
  /** 0 shows the whole of both texts. */
  lines?: number;
}

/** A name over a quiet line, and something at the far side. */
export const PersonRow = ({ name, meta, end, lines = 1 }: Props) => (
  <View style={[layout.row, { flexGrow: 1, flexShrink: 1 }]}>
    <View style={layout.grow}>
      <Line text={name} variant="body" weight="semibold" ink="primary" numberOfLines={lines || undefined} />
      <Line text={meta} variant="caption" ink="tertiary" numberOfLines={lines || undefined} />
    </View>
    {end}
  </View>
);
