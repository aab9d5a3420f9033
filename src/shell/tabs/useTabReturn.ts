import { useLayoutEffect, useState } from 'react';

import { createTabReturn } from '@/core/nav/tabReturn';

import type { NavRoute, NavState } from './focusedRoute';

export interface TabJumping {
  goBack(): void;
}

/** The pages above the first, also those of stacks within the stack. */
const depthOf = ({ state }: NavRoute): number =>
  state ? state.routes.reduce((sum, route) => sum + depthOf(route), state.routes.length - 1) : 0;

/** Back from a page that a link opened in another tab leads to the link's tab. Gives the function that ends this. */
export function useTabReturn(navigation: TabJumping, { routes, index }: NavState): () => void {
  const [{ see, forget }] = useState(createTabReturn);
  // before the frame that would show the other tab's first page
  useLayoutEffect(() => {
    const depths = Object.fromEntries(routes.map((route) => [route.name, depthOf(route)]));
    if (see({ tab: routes[index ?? 0]?.name ?? '', depths })) navigation.goBack();
  }, [see, navigation, routes, index]);
  return forget;
}
