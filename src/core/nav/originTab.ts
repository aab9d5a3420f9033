import { isSameScreen, resolveUrl, type RouteManifest } from './resolveUrl';
import { isGroup } from './routeEntry';
import { ROUTE_MANIFEST } from './routeManifest';
import { anyTabForGroup } from './tabs';

/** The link into a tab's own copy of a shared screen. Any other link stays as it is. */
export function hrefInTab(href: string, group: string, manifest: RouteManifest = ROUTE_MANIFEST): string {
  const [path = ''] = href.split(/[?#]/, 1);
  if (!path.startsWith('/') || path.split('/').some(isGroup)) return href;
  const route = resolveUrl(path, manifest);
  if (!route || !manifest.some((entry) => entry.alias && isSameScreen(entry, route))) return href;
  const copy = resolveUrl(`/${group}${path}`, manifest);
  const isThere = copy?.url === route.url && copy.tab !== null && copy.tab === anyTabForGroup(group)?.key;
  return isThere ? `/${group}${href}` : href;
}

/** The tab in which the user is at work. */
export function createOriginTab(manifest: RouteManifest = ROUTE_MANIFEST) {
  let origin: string | null = null;
  const originTab = (): string => origin ?? '(today)';
  return {
    originTab,
    /** Called with the name of every tab that comes into view. */
    setOriginTab(name: string): void {
      origin = anyTabForGroup(name)?.group ?? null;
    },
    /** For links to screens that several tabs share: they open in the tab in which they are tapped. */
    originHref: (href: string): string => hrefInTab(href, originTab(), manifest),
  };
}

export const { originTab, setOriginTab, originHref } = createOriginTab();
