import { useState } from 'react';
import { useWindowDimensions, type LayoutChangeEvent } from 'react-native';

/** The width of a drawing. Until it is laid out, a good guess: a card's content with `margin` on both sides of it. */
export function useWidth(margin: number): [number, (event: LayoutChangeEvent) => void] {
  const guess = useWindowDimensions().width - 2 * margin;
  const [width, setWidth] = useState<number | null>(null);
  return [width ?? guess, ({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width))];
}
