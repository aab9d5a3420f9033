import { usePathContext } from '@/core/feature/usePathRead';

import { NOTHING_SERVED, type SalesServed } from './capabilities';
import type { SalesBoot } from './salesBoot';
import { useSalesEnv } from './session/salesEnv';
import { type SalesSource, salesSource } from './source';

export interface SalesContext {
  readonly gated: boolean;
  readonly served: SalesServed;
  readonly boot: SalesBoot | null;
}

const GATED: SalesContext = { gated: true, served: NOTHING_SERVED, boot: null };

export const useSalesSource = (): SalesSource => useSalesEnv()?.source ?? salesSource;

/** Behind the lock nothing is served, and nobody is known. */
export function useSalesContext(): SalesContext {
  const context = usePathContext(useSalesSource());
  return context.gated ? GATED : context;
}
