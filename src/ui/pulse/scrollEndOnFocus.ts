import type { RefObject } from 'react';
import type { ScrollView } from 'react-native';

/** A focus handler for an input at the end of a long page: it scrolls there once the keyboard is up. */
export const scrollEndOnFocus = (scroll: RefObject<Pick<ScrollView, 'scrollToEnd'> | null>) => () => {
  setTimeout(() => scroll.current?.scrollToEnd({ animated: true }), 250);
};
