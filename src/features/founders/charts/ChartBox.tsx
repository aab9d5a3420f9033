import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import Svg from 'react-native-svg';

import { CHART_DIRECTION } from '@/ui/chart/geometry';

interface Props {
  height: number;
  /** What a screen reader says of the whole chart; nothing where the card around it speaks. */
  label?: string;
  /** Draws for a width; nothing for none. */
  children: (width: number) => ReactNode;
}

/** The room of a chart. It is drawn as soon as its width is known. */
export function ChartBox({ height, label, children }: Props) {
  const [width, setWidth] = useState(0);
  return (
    <View
      {...(label !== undefined && { accessible: true, accessibilityRole: 'image', accessibilityLabel: label })}
      onLayout={({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width))}
      style={[CHART_DIRECTION, { height }]}
    >
      {width > 0 && (
        <Svg width={width} height={height}>
          {children(width)}
        </Svg>
      )}
    </View>
  );
}
