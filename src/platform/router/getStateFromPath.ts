import { getStateFromPath as parsePath } from 'expo-router/build/fork/getStateFromPath';
import { cleanPath, getUrlWithReactNavigationConcessions } from 'expo-router/build/fork/getStateFromPath-forks';

type Options = NonNullable<Parameters<typeof parsePath>[1]>;
type Screens = Options['screens'];

/** A group such as `(tabs)` need not stand in an address. */
const partsOf = (path = ''): string[] => path.split('/').filter((part) => part && !/^\(.*\)$/.test(part));

/** The branches of the tree with a screen that the address may mean. */
function branchesFor(address: readonly string[], screens: Screens): Screens {
  const found: Record<string, unknown> = {};
  for (const [name, screen] of Object.entries(screens)) {
    const { path, screens: below = {} } = typeof screen === 'string' ? { path: screen } : (screen ?? {});
    const own = partsOf(path);
    const rest = address.slice(own.length);
    const isOnTheWay = own.every((part, at) => part === address[at] || (part.startsWith(':') && at < address.length));
    const inside = isOnTheWay ? Object.entries(branchesFor(rest, below as Screens)) : [];
    if (own.some((part) => part.startsWith('*'))) found[name] = screen;
    // a layout by itself keeps one screen, or it would be taken for a page
    else if (isOnTheWay && rest.length === 0 && inside.length === 0) inside.push(...Object.entries(below).slice(0, 1));
    if (inside.length > 0) found[name] = { ...(screen as object), screens: Object.fromEntries(inside) };
    else if (isOnTheWay && rest.length === 0) found[name] = screen;
  }
  return found;
}

/**
 * Metro puts this in place of the router's own, which makes and sorts a pattern for every screen of the app: at the
 * start, and again at each tap that opens one. Here it only gets the few that may fit.
 */
export const getStateFromPath: typeof parsePath = (path, options, segments) => {
  if (!options?.screens) return parsePath(path, options, segments);
  const address = partsOf(cleanPath(getUrlWithReactNavigationConcessions(path).nonstandardPathname));
  return parsePath(path, { ...options, screens: branchesFor(address, options.screens) }, segments);
};
