import { type DerivedValue, useDerivedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { DOCK, dockBottom } from './dockGeometry';
import { useDockContext } from './DockProvider';

/** From the bottom of the screen to the top of the dock, wherever it is: for what floats above it. */
export function useDockTopEdge(): DerivedValue<number> {
  const { bottom } = useSafeAreaInsets();
  const slide = useDockContext()?.translateY;
  const shown = dockBottom(bottom) + DOCK.height;
  return useDerivedValue(() => (slide ? shown - slide.get() : bottom));
}
