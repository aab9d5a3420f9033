import type { RouteManifestEntry } from '@/core/nav/routeEntry';
import { ROUTE_MANIFEST } from '@/core/nav/routeManifest';
import { anyTabForGroup } from '@/core/nav/tabs';

/** What is read of the router's state. Parts of it may be missing until their navigator is there. */
export interface NavState {
  readonly index?: number;
  readonly routes: readonly NavRoute[];
}
export interface NavRoute {
  readonly name: string;
  readonly key?: string;
  readonly params?: object;
  readonly state?: NavState;
}

const byName = new Map(ROUTE_MANIFEST.map((entry) => [entry.name, entry]));
export const routeMeta = (name: string): RouteManifestEntry | null => byName.get(name) ?? null;

/** The routes from a tab's own down to the one in view. */
function pathDown(route: NavRoute): readonly NavRoute[] {
  const { routes = [], index } = route.state ?? {};
  const next = routes[index ?? routes.length - 1];
  return next ? [route, ...pathDown(next)] : [route];
}

/** Screens that a link has named and that their navigators have still to open. */
function pendingScreens(params: object | undefined): readonly string[] {
  const { screen, params: below } = (params ?? {}) as { screen?: unknown; params?: object };
  return typeof screen === 'string' ? [screen, ...pendingScreens(below)] : [];
}

/** The screen in view. */
export function focusedRouteMeta(state: NavState | undefined): RouteManifestEntry | null {
  const tab = state?.routes[state.index ?? 0];
  if (!tab) return null;
  const path = pathDown(tab);
  const names = path.map(({ name }) => name);
  const pending = pendingScreens(path.at(-1)?.params);
  if (pending.length > 0) names.push(...pending);
  else if (path.length === 1) names.push(anyTabForGroup(tab.name)?.root ?? 'index');
  const name = ['(app)', ...names].join('/');
  return routeMeta(name) ?? routeMeta(`${name}/index`);
}

/** Tells one visit of a screen from the next. */
export function focusedLeafKey(state: NavState): string | undefined {
  const route = state.routes[state.index ?? state.routes.length - 1];
  const leaf = route && pathDown(route).at(-1);
  return leaf?.key ?? leaf?.name;
}

export interface DockPlacement {
  readonly visible: boolean;
  /** "none" for a screen that the app does not know. */
  readonly mode: string;
  readonly tab: RouteManifestEntry['tab'];
}

export const dockPlacement = (entry: RouteManifestEntry | null): DockPlacement => ({
  visible: entry?.dockMode === 'visible',
  mode: entry?.dockMode ?? 'none',
  tab: entry?.tab ?? null,
});

/** What a change of screens does to the dock. It starts out shown. */
export function routeTransition(previous: string | undefined, next: string): 'hide' | 'show' | null {
  const wasShown = previous === undefined || previous === 'visible';
  const isShown = next === 'visible';
  if (wasShown === isShown) return null;
  return isShown ? 'show' : 'hide';
}
