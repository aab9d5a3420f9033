import { useCtx } from '@/core/feature/useCtx';
import { type Nav, useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import type { ViewContext } from '@/core/format/viewContext';

/** It follows the clock: the work-only Today lives for days. */
export const usePoCtx = (): ViewContext => useCtx(useNow());
export const usePoNav = (): Nav => useNav(false, '/me');
