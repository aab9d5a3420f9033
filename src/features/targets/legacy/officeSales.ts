import type { QueryClient } from '@tanstack/react-query';
import { z } from 'zod';

import { number } from '@/core/feature/members';
import { numberOf, recordOf } from '@/core/feature/parse';
import { parserOf } from '@/core/feature/schema';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { currentPeriod } from '@/core/format/periods';
import { authedFetch } from '@/core/net/direct';
import { withQuery } from '@/core/net/paths';
import type { AppRole } from '@/core/session/cardUser';
import { isFieldUser, isNonFieldStaff, isOffice } from '@/core/session/roles';

type Role = AppRole | null | undefined;

/** The first words of the keys below which the query cache holds dinars. */
const VENDARO_MONEY_ROOTS: ReadonlySet<string> = new Set(['vendaro-summary']);

/** Only the office asks for dinars. */
export const targetsSalesQuery = (role: Role) => ({ scope: 'team', enabled: isOffice(role) }) as const;

/** Takes away what somebody may no longer see; says how many answers that were. */
export function scrubFieldRoleMoney(cache: QueryClient, role: Role): number {
  if (!isFieldUser(role) && !isNonFieldStaff(role)) return 0;
  const holdsMoney = ({ queryKey: [root] }: { readonly queryKey: readonly unknown[] }) =>
    typeof root === 'string' && VENDARO_MONEY_ROOTS.has(root);
  const found = cache.getQueryCache().findAll({ predicate: holdsMoney });
  for (const { queryKey } of found) cache.removeQueries({ queryKey, exact: true });
  return found.length;
}

/** Whole percent, 100 at most. A text is no figure. */
export function legacySalesPct(summary: unknown): number | null {
  const share = numberOf(recordOf(summary)['achievement_pct']);
  return share === null ? null : Math.min(100, Math.round(share));
}

const OfficeSalesSchema = z.object({
  mtd_revenue: number,
  total_target_revenue: number,
  achievement_pct: number,
});
const parse = parserOf(OfficeSalesSchema);

/** The team's month in dinars. It stays in memory only. */
export function useOfficeSales(role: Role, now: number) {
  const { scope, enabled } = targetsSalesQuery(role);
  const period = currentPeriod(now);
  const path = withQuery('/functions/v1/app-sales/summary', { scope, period });
  return useCachedRead(['vendaro-summary', scope, period], enabled ? path : null, {
    parse,
    copy: false,
    get: (asked) => authedFetch(asked),
  });
}
