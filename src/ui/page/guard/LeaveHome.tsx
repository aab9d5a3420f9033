import { type Href, useRouter } from 'expo-router';
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { type ContextType, use, useEffect } from 'react';

import { useInView } from '@/core/feature/useInView';

type Screen = ContextType<typeof NavigationContext>;

/** The stack of the dock's tab that holds this screen. The outermost, as an area may have tabs of its own. */
function tabStackOf(screen: Screen): Screen {
  const parent: Screen = screen?.getParent();
  if (!parent) return undefined;
  const isTabStack = parent.getState().type === 'tab' && screen?.getState().type === 'stack';
  return tabStackOf(parent) ?? (isTabStack ? screen : undefined);
}

/** Closing pages is not enough: a tab that a link has opened lacks its first page, and the last one never closes. */
function backToFirstPage(stack: NonNullable<Screen>): void {
  const { routes, routeNames } = stack.getState();
  const [name = ''] = routeNames;
  stack.reset({ index: 0, routes: [{ name, key: routes.find((route) => route.name === name)?.key }] });
}

/**
 * In place of a page that the employee may no longer see. A plain redirect only changes the tab: the page would stay in its
 * own one, and send the employee home again at every visit to it.
 */
export function LeaveHome({ to = '/' }: { to?: Href }) {
  const router = useRouter();
  const screen = use(NavigationContext);
  const isInView = useInView();
  useEffect(() => {
    if (!isInView) return undefined;
    const stack = tabStackOf(screen);
    if (!stack) {
      if (router.canDismiss()) router.dismissAll();
      router.replace(to);
      return undefined;
    }
    // a change to the stack is lost while the navigators above are still coming into view
    const timer = setTimeout(() => {
      backToFirstPage(stack);
      router.replace(to);
    }, 0);
    return () => clearTimeout(timer);
  }, [isInView, router, screen, to]);
  return null;
}
