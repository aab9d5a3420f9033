/*
 * Draws a tiny trend line with a light area under it and a dot at its end. Its size is fixed, so
 * it needs no layout pass to learn its width, unlike the larger charts.
 */
import { View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import { CHART_DIRECTION, sparkGeometry } from '@/ui/chart/geometry';
import { hidden } from '@/ui/theme/hidden';

/**
 * The geometry, the view and the Svg all take this one size; if they differed, the paths would no
 * longer fit their canvas.
 */
const SIZE = { width: 64, height: 24 } as const;

/** The way to a figure, beside it. A single value leaves no trace. */
export function Spark({ values, color }: { values: readonly number[]; color: string }) {
  const spark = sparkGeometry(values, SIZE.width, SIZE.height);
  if (!spark) return null;
  return (
    <View {...hidden()} style={[CHART_DIRECTION, SIZE]}>
      <Svg {...SIZE}>
        <Path d={spark.area} fill={color} fillOpacity={0.08} />
        <Path d={spark.line} fill="none" stroke={color} strokeWidth={1.6} strokeLinejoin="round" />
        <Circle cx={spark.end.x} cy={spark.end.y} r={2.4} fill={color} />
      </Svg>
    </View>
  );
}
