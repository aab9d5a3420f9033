import type { PageRequest } from '@/platform/web-view/port';

import { MAP_ALLOWED_PREFIXES, MAP_PAGE_BASE } from './mapSettings';

type Verdict = 'load' | 'external' | 'refuse';

/** What becomes of an address that a map page wants to load. */
export function mapNavigation({ url, isTopFrame, navigationType }: Partial<PageRequest>): Verdict {
  const address = (url ?? '').replace(/#.*/s, '');
  const isTop = isTopFrame !== false;
  if (address === MAP_PAGE_BASE) return isTop ? 'load' : 'refuse';
  if (MAP_ALLOWED_PREFIXES.some((prefix) => address.startsWith(prefix))) return 'load';
  const isTapped = navigationType === undefined || navigationType === 'click';
  return isTop && isTapped && /^https:/i.test(address) ? 'external' : 'refuse';
}

/** Keeps a web view on its map. Links that the user taps, as those to the map's rights, go to `openExternal`. */
export const createMapNavigationGuard =
  (openExternal: (url: string) => unknown) =>
  (request: PageRequest): boolean => {
    const verdict = mapNavigation(request);
    if (verdict === 'external') openExternal(request.url);
    return verdict === 'load';
  };
