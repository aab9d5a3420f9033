import { View } from 'react-native';

import { Track } from '@/ui/chart/Track';

import { clampPct } from './kpiTexts';

interface Props {
  /** In percent, as the marker of today's pace. */
  fill: number;
  marker: number | null;
  color: string;
  height?: number;
}

/** How far something is, against how far it should be. */
export const KpiBar = ({ fill, marker, color, height = 6 }: Props) => (
  <View style={{ marginTop: 6 }}>
    <Track
      height={height}
      fill={fill}
      color={color}
      mark={marker === null ? null : clampPct(marker)}
      reach={3}
      ringed
    />
  </View>
);
