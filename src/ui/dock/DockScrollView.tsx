import { use, useEffect } from 'react';
import { Platform, type ScrollViewProps } from 'react-native';
import Animated from 'react-native-reanimated';

import { FirstError } from '@/ui/form/firstError';

import { pageInset } from './pageInset';
import { useDockScroll } from './useDockScroll';

/** In the browser, so that a page without a control in it can be scrolled by keys too. */
const BY_KEYS = Platform.OS === 'web' ? ({ tabIndex: 0 } as const) : undefined;

/** The scrolling part of a page in a tab. */
export function DockScrollView({ contentContainerStyle, ...props }: ScrollViewProps) {
  const dock = useDockScroll();
  const form = use(FirstError);
  useEffect(() => form?.scrollsIn(dock.ref.current), [form, dock.ref]);
  return (
    <Animated.ScrollView
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      {...BY_KEYS}
      {...props}
      {...dock}
      contentContainerStyle={[pageInset, contentContainerStyle, dock.contentContainerStyle]}
    />
  );
}
