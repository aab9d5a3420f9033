import { createContext, use } from 'react';

import { useInView } from '@/core/feature/useInView';

/**
 * True around screens that stand behind the lock or the privacy shield. An open sheet is a window of its own, above both:
 * it disappears by itself, and is as it was when they are in use again.
 */
export const SheetsHidden = createContext(false);

/** Also behind another screen: a browser would take no touch there while the window is open. */
export function useIsCovered(): boolean {
  const isInView = useInView();
  return use(SheetsHidden) || !isInView;
}
