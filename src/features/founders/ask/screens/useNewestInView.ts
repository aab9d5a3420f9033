import { useEffect, useState } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

/** Above the newest question. */
const MARGIN = 10;

function createFollower() {
  let scroll: ScrollView | null = null;
  let newest: string | null = null;
  let top: number | null = null;
  let follows = true;

  function follow(): void {
    if (!follows) return;
    if (top === null) scroll?.scrollToEnd({ animated: true });
    else scroll?.scrollTo({ y: Math.max(0, top - MARGIN), animated: true });
  }
  return {
    begin(key: string | null): void {
      if (key === newest) return;
      newest = key;
      top = null;
      follows = true;
    },
    onLayout({ nativeEvent }: LayoutChangeEvent): void {
      top = nativeEvent.layout.y;
      follow();
    },
    frame: {
      ref: (view: ScrollView | null) => void (scroll = view),
      onContentSizeChange: follow,
      onTouch: () => void (follows = false),
    },
  };
}

/**
 * Keeps the newest question at the top while its answer grows, until a finger touches the screen. `newest`: what it is
 * known by.
 */
export function useNewestInView(newest: string | null) {
  const [follower] = useState(createFollower);
  useEffect(() => follower.begin(newest), [follower, newest]);
  return follower;
}
