import { useMemo } from 'react';

import { useNav } from '@/core/feature/useNav';

/** The ways on from a page that can stand at more than one address. */
export interface Ways<Page> {
  open(page: Page): void;
  back(): void;
}

/** `pathOf` is the same function at every render. */
export function useWays<Page>(pathOf: (page: Page) => string): Ways<Page> {
  const nav = useNav(false, '/services');
  return useMemo(() => ({ open: (page) => nav.open(pathOf(page)), back: nav.back }), [nav, pathOf]);
}
