import type { ParamListBase, Router, TabNavigationState } from 'expo-router/react-navigation';

import { isLinkedTab } from '@/core/nav/tabReturn';

type Tabs = TabNavigationState<ParamListBase>;

interface Action {
  readonly type: string;
  readonly payload?: object;
}

interface Screens {
  readonly name?: string;
  readonly initial?: boolean;
  readonly params?: Screens;
}

const tabInView = ({ routes, index }: Tabs) => routes[index]?.name;

const withoutAnchors = (screens: object): object =>
  Object.fromEntries(
    Object.entries(screens)
      .filter(([name]) => name !== 'initial')
      .map(([name, value]: [string, unknown]) => [
        name,
        name === 'params' && value instanceof Object ? withoutAnchors(value) : value,
      ]),
  );

/**
 * The router puts the first screen below the wanted one in every stack on the way down. Only the tab's own is the way
 * back: in a stack of an area, the first screen is whichever comes first by the alphabet. The dock hands over what a tab was
 * opened with, and a copy of that would open the page anew.
 */
function anchoredInTab<Given extends Action>(action: Given): Given {
  const { params: tab, ...payload } = (action.payload ?? {}) as Screens;
  if (!isLinkedTab(payload.name) || tab?.initial !== false || !tab.params) return action;
  return { ...action, payload: { ...payload, params: { ...tab, params: withoutAnchors(tab.params) } } };
}

/**
 * Back from a tab's first page leads to Today when the tab was chosen in the dock, and to the link when one has opened it.
 * A browser's own back button follows the same trail.
 */
export const withLinkTrail = <Given extends Action>(router: Router<Tabs, Given>): Partial<Router<Tabs, Given>> => ({
  getStateForAction(state, action, options) {
    const next = router.getStateForAction(state, anchoredInTab(action), options);
    if (!next || next.stale !== false || next.index === state.index || !isLinkedTab(tabInView(next))) return next;
    return { ...next, history: [...state.history, ...next.history.slice(-1)] };
  },
});
