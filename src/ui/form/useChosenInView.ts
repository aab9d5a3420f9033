import { useRef } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

/** Of the chip before it, so that one sees that there are others. */
const ROOM = 60;

/** A page may open on a chip that lies beyond the edge of its row. Give `onLayout` to the chosen one. */
export function useChosenInView() {
  const row = useRef<ScrollView>(null);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent): void => {
    const { target } = nativeEvent as { target?: Pick<Element, 'scrollIntoView'> | number };
    // in a browser offsets run the other way in Arabic, but there the chip itself can ask to be seen
    if (typeof target === 'object') target.scrollIntoView({ block: 'nearest', inline: 'center' });
    else row.current?.scrollTo({ x: nativeEvent.layout.x - ROOM, animated: false });
  };
  return { row, onLayout };
}
