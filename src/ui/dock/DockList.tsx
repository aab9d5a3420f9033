import { FlatList, type FlatListProps } from 'react-native';
import Animated from 'react-native-reanimated';

import { pageInset } from './pageInset';
import { useDockScroll } from './useDockScroll';

// not `Animated.FlatList`: it puts one more animated view around every row
const AnimatedList = Animated.createAnimatedComponent(FlatList) as unknown as typeof FlatList;

/** Screens of rows around the place in view. With the first rows, which never go, three screens are mounted. */
const WINDOW = 2;
/** Rows that are mounted in one go. More of them take longer than a frame on a slow phone. */
const BATCH = 4;

/** A list of any length in a tab: only the rows in view and around it are mounted. */
export function DockList<Item>({ contentContainerStyle, ...props }: FlatListProps<Item>) {
  const dock = useDockScroll<FlatList<Item>>();
  return (
    <AnimatedList
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      windowSize={WINDOW}
      maxToRenderPerBatch={BATCH}
      {...props}
      {...dock}
      contentContainerStyle={[pageInset, contentContainerStyle, dock.contentContainerStyle]}
    />
  );
}
