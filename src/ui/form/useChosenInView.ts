import { useRef } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

/** Of the chip before it, so that one sees that there are others. */
const ROOM = 60;

function middleOf(element: Element): number {
  const { x, width } = element.getBoundingClientRect();
  return x + width / 2;
}

/** A page may open on a chip that lies beyond the edge of its row. Give `onLayout` to the chosen one. */
export function useChosenInView() {
  const row = useRef<ScrollView>(null);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent): void => {
    const { target } = nativeEvent as { target?: Element | number };
    if (typeof target !== 'object') {
      row.current?.scrollTo({ x: nativeEvent.layout.x - ROOM, animated: false });
      return;
    }
    // in a browser offsets run the other way in Arabic, and `scrollIntoView` would move the page behind the row too
    const line = row.current?.getScrollableNode() as Element | undefined;
    if (line) line.scrollLeft += middleOf(target) - middleOf(line);
  };
  return { row, onLayout };
}
