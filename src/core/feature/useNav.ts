import { type ImperativeRouter, useRouter } from 'expo-router';
import { NavigationContext } from 'expo-router/build/react-navigation/core/NavigationContext';
import { type ContextType, use, useEffect, useMemo } from 'react';

import { originHref, originTab } from '@/core/nav/originTab';
import { resolveUrl } from '@/core/nav/resolveUrl';
import { noteTabLink } from '@/core/nav/tabReturn';
import { anyTabForGroup } from '@/core/nav/tabs';
import { clock } from '@/platform/clock/clock';

/** The ways out of a screen. */
export interface Nav {
  open(path: string): void;
  /** In place of this page: back from the new one leads to where this one was opened. */
  replace(path: string): void;
  back(): void;
  readonly inert: boolean;
}

const DOUBLE_TAP_MS = 600;

type Screen = ContextType<typeof NavigationContext>;

/** Back leads to where the employee is now. "navigate" opens no second copy of the page that is in view. */
export function openPage(
  router: Pick<ImperativeRouter, 'push' | 'navigate'>,
  path: string,
  how: 'push' | 'navigate' = 'push',
): void {
  const href = originHref(path);
  const route = resolveUrl(href);
  const tab = route?.groups.map(anyTabForGroup).find(Boolean);
  const leavesTab = tab && tab.group !== originTab();
  const opensPage = route?.url !== tab?.href;
  noteTabLink(leavesTab ? { group: tab.group, opensPage } : null);
  // a tab that was never opened needs its first page below this one, or back would find nothing to close
  if (leavesTab && opensPage) router.push(href, { withAnchor: true });
  else router[how](href);
}

const isInTabs = (screen: Screen): boolean =>
  screen !== undefined && (screen.getState().type === 'tab' || isInTabs(screen.getParent()));

function replace(router: ImperativeRouter, screen: Screen, path: string): void {
  const href = originHref(path);
  const returnsToTabs = screen?.isFocused() && !isInTabs(screen) && resolveUrl(href)?.groups.some(anyTabForGroup);
  if (!returnsToTabs || !router.canGoBack()) return router.replace(href);
  // the router would put a second, fresh set of tabs in this page's place, and back would lead to their first page
  router.back();
  openPage(router, path, 'navigate');
}

const NO_TAP = { path: '', at: 0 };

/** Two quick taps open a page once. A slow phone hands the second one over late, when the page lies on top already. */
function oncePerTap(open: (path: string) => void, isInView: () => boolean) {
  let last = NO_TAP;
  return {
    open: (path: string) => {
      const at = clock.now();
      if (path === last.path && (Math.abs(at - last.at) < DOUBLE_TAP_MS || !isInView())) return;
      last = { path, at };
      open(path);
    },
    forget: () => {
      last = NO_TAP;
    },
  };
}

const nothing = () => undefined;

/**
 * Leaving acts on whatever page is in view. One that hears of its success while the employee is on another waits until it
 * is looked at again, or it would take that one away with all that was typed there.
 */
function leavesInView(screen: Screen) {
  let stop: () => void = nothing;
  return (leave: () => void): void => {
    stop();
    if (!screen || screen.isFocused()) return leave();
    stop = screen.addListener('focus', () => {
      stop();
      leave();
    });
  };
}

const INERT: Nav = { inert: true, open: nothing, replace: nothing, back: nothing };

/** `home`: where back leads when the screen was opened from outside. */
export function useNav(inert = false, home = '/'): Nav {
  const router = useRouter();
  const screen = use(NavigationContext);
  const taps = useMemo(
    () =>
      oncePerTap(
        (path) => openPage(router, path),
        () => screen?.isFocused() ?? true,
      ),
    [router, screen],
  );
  // whoever is back from a page may open it again at once
  useEffect(() => screen?.addListener('focus', taps.forget), [screen, taps]);
  const whenInView = useMemo(() => leavesInView(screen), [screen]);
  return useMemo(() => {
    if (inert) return INERT;
    return {
      inert,
      open: taps.open,
      replace: (path) => whenInView(() => replace(router, screen, path)),
      back: () => whenInView(() => (router.canGoBack() ? router.back() : router.replace(home))),
    };
  }, [router, screen, taps, whenInView, inert, home]);
}
