import type { ScrollViewProps } from 'react-native';
import Animated from 'react-native-reanimated';

import { pageInset } from './pageInset';
import { useDockScroll } from './useDockScroll';

/** The scrolling part of a page in a tab. */
export function DockScrollView({ contentContainerStyle, ...props }: ScrollViewProps) {
  const dock = useDockScroll();
  return (
    <Animated.ScrollView
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      {...props}
      {...dock}
      contentContainerStyle={[pageInset, contentContainerStyle, dock.contentContainerStyle]}
    />
  );
}
