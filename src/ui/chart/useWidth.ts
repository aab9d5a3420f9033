import { useState } from 'react';
import { useWindowDimensions, type LayoutChangeEvent } from 'react-native';

import { pageInset } from '@/ui/dock/pageInset';

/** The width of a drawing. Until it is laid out, a good guess: a card's content with `margin` on both sides of it. */
export function useWidth(margin: number): [number, (event: LayoutChangeEvent) => void] {
  const guess = useWindowDimensions().width - 2 * margin;
  const [width, setWidth] = useState<number | null>(null);
  return [width ?? guess, ({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width))];
}

/** The width of one of `cols` cells across a page. Not measured: a figure that shrinks a frame later would flicker. */
export const useCellWidth = (cols: number, gap: number): number =>
  (useWindowDimensions().width - 2 * pageInset.paddingHorizontal - (cols - 1) * gap) / cols;
