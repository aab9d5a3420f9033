import { useEffect, useImperativeHandle, useRef, type Ref } from 'react';
import { ScrollView, type NativeScrollEvent, type NativeSyntheticEvent, type ScrollViewProps } from 'react-native';

import { clock } from '@/platform/clock/clock';
import { keyboard } from '@/platform/keyboard/keyboard';

import { revealOnKeyboard } from './revealOnKeyboard';

interface Props extends ScrollViewProps {
  ref?: Ref<ScrollView>;
}

/** A scroll view that keeps the focused input above the keyboard. */
export function KeyboardScroll({ ref, onScroll, scrollEventThrottle = 16, ...props }: Props) {
  const scroll = useRef<ScrollView>(null);
  const offset = useRef(0);
  useImperativeHandle(ref, () => scroll.current as ScrollView, []);

  useEffect(
    () =>
      revealOnKeyboard({
        clock,
        keyboard,
        view: () => scroll.current?.getNativeScrollRef() ?? null,
        offset: () => offset.current,
        scrollTo: (y) => scroll.current?.scrollTo({ y, animated: true }),
      }),
    [],
  );

  const track = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    offset.current = event.nativeEvent.contentOffset.y;
    // an animated handler is an object
    if (typeof onScroll === 'function') onScroll(event);
  };
  return <ScrollView {...props} ref={scroll} onScroll={track} scrollEventThrottle={scrollEventThrottle} />;
}
