import { useMemo } from 'react';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { currentPeriod } from '@/core/format/periods';

import { salesLinks } from './salesLinks';
import { useSalesEnv } from './session/salesEnv';
import { useSalesContext } from './useSalesContext';
import { orgLevel, viewerOf } from './viewer';

const NO_BRANDS: readonly never[] = [];

export const useSalesNow = (): number => useNow(useSalesEnv()?.now);

/** What every sales screen starts from: the same record until the minute, the language or the rights change. */
export function useSalesBase() {
  const { gated, served, boot } = useSalesContext();
  const now = useSalesNow();
  const ctx = useCtx(now);
  const nav = useNav(useSalesEnv()?.inert);
  return useMemo(
    () => ({
      gated,
      served,
      boot,
      now,
      ctx,
      nav,
      viewer: viewerOf(boot),
      level: orgLevel(boot, served['org.tiers']),
      links: salesLinks(served),
      brands: boot?.employee.brands ?? NO_BRANDS,
      current: currentPeriod(now),
    }),
    [gated, served, boot, now, ctx, nav],
  );
}

export type SalesBase = ReturnType<typeof useSalesBase>;
