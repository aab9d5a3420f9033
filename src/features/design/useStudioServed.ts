import { usePathContext } from '@/core/feature/usePathRead';

import { realStudioSource } from './desk/designSource';

/** From the bootstrap alone: Today asks this in its first frame. */
export function useStudioServed(): boolean {
  const context = usePathContext(realStudioSource);
  return !context.gated && context.served.studio;
}
