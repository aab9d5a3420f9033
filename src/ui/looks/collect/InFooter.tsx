import { createContext, use, useLayoutEffect, type PropsWithChildren, type ReactNode } from 'react';
import type { StoreApi } from 'zustand';

/** A store, not the page's state: the page would draw the form again, and the form would fill the footer again. */
export type FooterSlot = StoreApi<{ readonly content: ReactNode }>;
export const PageFooter = createContext<FooterSlot | null>(null);

/** Draws the buttons of a form or a decision in the footer of its `CollectPage`, so that they never scroll under the dock. */
export function InFooter({ children }: PropsWithChildren) {
  const slot = use(PageFooter);
  useLayoutEffect(() => slot?.setState({ content: children }), [slot, children]);
  useLayoutEffect(() => () => slot?.setState({ content: null }), [slot]);
  return slot ? null : children;
}
