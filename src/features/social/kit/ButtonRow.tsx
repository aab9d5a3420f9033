/*
 * Wraps each child so that it takes its share of the row; a child left out by a condition gets no
 * wrapper.
 */
import { Children, type PropsWithChildren } from 'react';
import { View } from 'react-native';

import { look } from './look';

/** Buttons of equal width, side by side. */
export function ButtonRow({ children }: PropsWithChildren) {
  return (
    <View style={{ flexDirection: 'row', gap: 8 }}>
      {Children.map(children, (child) => (child ? <View style={look.fill}>{child}</View> : null))}
    </View>
  );
}
