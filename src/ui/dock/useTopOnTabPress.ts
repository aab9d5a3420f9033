// not from `expo-router/react-navigation`: that loads every navigator, and tests of screens cannot
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { type RefObject, use, useEffect } from 'react';
import type { FlatList, ScrollView } from 'react-native';

function toTop(view: ScrollView | FlatList | null): void {
  if (view && 'scrollToOffset' in view) view.scrollToOffset({ offset: 0, animated: true });
  else view?.scrollTo({ y: 0, animated: true });
}

/**
 * A press on the tab that is open scrolls its first page to the top. The router's own hook throws outside a navigator,
 * so no screen with a list could be tested.
 */
export function useTopOnTabPress(view: RefObject<ScrollView | FlatList | null>): void {
  const screen = use(NavigationContext);
  useEffect(() => {
    let tabs = screen;
    while (tabs && tabs.getState().type !== 'tab') tabs = tabs.getParent();
    if (!screen || !tabs) return undefined;
    return tabs.addListener('tabPress' as never, (press: { defaultPrevented?: boolean }) => {
      const isFirstPage = screen.isFocused() && (screen === tabs || screen.getState().index === 0);
      // a frame later every listener has had its say
      if (isFirstPage) requestAnimationFrame(() => press.defaultPrevented || toTop(view.current));
    });
  }, [screen, view]);
}
