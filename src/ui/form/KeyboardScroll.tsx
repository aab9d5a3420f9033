import { use, useEffect, useImperativeHandle, useRef, type Ref } from 'react';
import {
  Platform,
  ScrollView,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollViewProps,
} from 'react-native';

import { clock } from '@/platform/clock/clock';
import { keyboard } from '@/platform/keyboard/keyboard';

import { FirstError } from './firstError';
import { revealOnKeyboard } from './revealOnKeyboard';

interface Props extends ScrollViewProps {
  ref?: Ref<ScrollView>;
}

/** In the browser, so that a page without a control in it can be scrolled by keys too. */
const BY_KEYS = Platform.OS === 'web' ? ({ tabIndex: 0 } as const) : undefined;

/** A scroll view that keeps the focused input above the keyboard. */
export function KeyboardScroll({ ref, onScroll, scrollEventThrottle = 16, ...props }: Props) {
  const scroll = useRef<ScrollView>(null);
  const offset = useRef(0);
  useImperativeHandle(ref, () => scroll.current as ScrollView, []);
  const form = use(FirstError);
  useEffect(() => form?.scrollsIn(scroll.current), [form]);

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
  return <ScrollView {...BY_KEYS} {...props} ref={scroll} onScroll={track} scrollEventThrottle={scrollEventThrottle} />;
}
