// not from `expo-router/react-navigation`: that loads every navigator, and tests of screens cannot
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { use, useEffect, useMemo, useRef } from 'react';
import type { FlatList, LayoutChangeEvent, ScrollView } from 'react-native';
import { type SharedValue, useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnUI } from 'react-native-worklets';

import { claimWhileFocused } from '@/core/sync/offlineClaim';

import { contentBottomPadding, scrollIndicatorBottomInset } from './dockGeometry';
import { type DockContextValue, useDockContext } from './DockProvider';
import { applyDockEvent, type DockShared } from './dockShared';
import type { ScrollEventType } from './dockState';
import { useTopOnTabPress } from './useTopOnTabPress';

/** One frame: the dock needs no more. */
const SCROLL_EVERY_MS = 16;

/** The heights of one scroll view. The dock hears of them while the screen is in view. */
function createHeights(dock: DockContextValue | null) {
  let content = 0;
  let viewport = 0;
  let isInView = false;

  function write(): void {
    dock?.contentHeight.set(content);
    dock?.viewportHeight.set(viewport);
  }
  function measure(): void {
    if (!isInView) return;
    write();
    dock?.dispatch({ type: 'measure' });
  }
  return {
    onContentSizeChange(_width: number, height: number): void {
      content = height;
      measure();
    },
    onLayout({ nativeEvent }: LayoutChangeEvent): void {
      viewport = nativeEvent.layout.height;
      measure();
    },
    setInView(now: boolean): void {
      isInView = now;
      if (now) write();
    },
  };
}

function tell(dock: DockShared | null, inView: SharedValue<boolean>, type: ScrollEventType, y: number): void {
  'worklet';
  if (dock && inView.get()) applyDockEvent(dock, { type, y });
}

/** The dock goes on from where this screen was left, not from where the last one stood. */
function resume(dock: DockShared, offset: SharedValue<number>): void {
  'worklet';
  applyDockEvent(dock, { type: 'scroll', y: offset.get() });
  applyDockEvent(dock, { type: 'measure' });
}

/**
 * What every scroll view and list of a tab spreads onto itself, so that the dock makes room for reading. Put your own
 * content style before the one from here: its bottom padding keeps the last line clear of the dock.
 */
export function useDockScroll<View extends ScrollView | FlatList = ScrollView>() {
  const { bottom } = useSafeAreaInsets();
  const screen = use(NavigationContext);
  const dock = useDockContext();
  const shared = dock?.shared ?? null;
  const heights = useMemo(() => createHeights(dock), [dock]);
  const offset = useSharedValue(0);
  const inView = useSharedValue(false);
  const ref = useRef<View>(null);
  useTopOnTabPress(ref);

  // by the events, since a screen that is out of view is frozen and does not render
  useEffect(
    () =>
      claimWhileFocused(screen, () => {
        inView.set(true);
        heights.setInView(true);
        if (shared) scheduleOnUI(resume, shared, offset);
        return () => {
          inView.set(false);
          heights.setInView(false);
        };
      }),
    [screen, shared, heights, inView, offset],
  );

  const onScroll = useAnimatedScrollHandler({
    onScroll({ contentOffset: { y } }) {
      offset.set(y);
      tell(shared, inView, 'scroll', y);
    },
    onBeginDrag: ({ contentOffset: { y } }) => tell(shared, inView, 'beginDrag', y),
    onEndDrag: ({ contentOffset: { y } }) => tell(shared, inView, 'endDrag', y),
    onMomentumBegin: ({ contentOffset: { y } }) => tell(shared, inView, 'momentumBegin', y),
    onMomentumEnd: ({ contentOffset: { y } }) => tell(shared, inView, 'momentumEnd', y),
  });

  return useMemo(
    () => ({
      ref,
      onScroll,
      scrollEventThrottle: SCROLL_EVERY_MS,
      onContentSizeChange: heights.onContentSizeChange,
      onLayout: heights.onLayout,
      contentContainerStyle: { paddingBottom: contentBottomPadding(bottom) },
      scrollIndicatorInsets: { bottom: scrollIndicatorBottomInset(bottom) },
    }),
    [onScroll, heights, bottom],
  );
}
